/*
 * Turns a color and numbers into the text that design events log and send.
 */
#include "game/analytics/design/KV_AnalyticsUtility.h"
#include <fmt/format.h>
#include <cmath>

namespace Kestrov::Analytics {

std::string KV_AnalyticsUtility::ColorString() {
    auto part = [](float share) { return int(std::lround(std::clamp(share, 0.f, 1.f) * 255)); };
    return fmt::format("{:02X}{:02X}{:02X}", part(Color().r), part(Color().g), part(Color().b));
}
std::string KV_AnalyticsUtility::GetFloatString(double value) {
    return std::abs(value) <= double(std::numeric_limits<float>::max()) ? fmt::format("{}", float(value)) : fmt::format("{}", value);
}
// The sign goes before the padding, so -7 gives -007; the 64-bit step lets abs take the lowest
// int.
std::string KV_AnalyticsUtility::GetThreeDigits(int value) { return fmt::format("{}{:03}", value < 0 ? "-" : "", std::abs(std::int64_t(value))); }

}  // namespace Kestrov::Analytics
