/*
 * Turns a gain into one EarnInfo event. The overload for a Currency fills in the type and the
 * detail, writes the amount as text and hands over to the general one, which raises the event.
 */
#include "game/analytics/tracking/EarnResourceInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "game/core/library/Utility.h"
#include "game/economy/types.h"

REGISTER(EarnResourceInfoTrackSO);

// Converts the names between commas one by one. The loop runs while start <= size, so an empty
// name after a last comma is kept and the number of names stays the same.
static std::string EachInSnakeCase(std::string_view names) {
    std::string result;
    for (std::size_t start = 0; start <= names.size();) {
        std::size_t end = std::min(names.find(',', start), names.size());
        if (start > 0) result += ',';
        result += Utility::ToSnakeCase(names.substr(start, end - start));
        start = end + 1;
    }
    return result;
}

void EarnResourceInfoTrackSO::Track(std::string type, std::string_view name, std::string detail, std::string amount,
                                    std::string placement, std::string placementDetail, std::string reason) {
    // EarnInfo has the amount before the detail, while the parameters come the other way round.
    OnEarnResource.Raise({std::move(type), EachInSnakeCase(name), std::move(amount), std::move(detail), std::move(placement),
                          std::move(placementDetail), std::move(reason)});
}

void EarnResourceInfoTrackSO::Track(Currency currency, double amount, std::string placement, std::string placementDetail,
                                    std::string reason) {
    Track("currency", EnumName(currency), "0", FormatAmount(amount), std::move(placement), std::move(placementDetail),
          std::move(reason));
}

// Writes the amount without an exponent, which fmt uses for very large and very small numbers.
// 1.5e+20 gives the digits "15" and point 21, so 19 zeros follow; 2.5e-05 gives "25" and point -4,
// so the result is 0.000025.
std::string EarnResourceInfoTrackSO::FormatAmount(double amount) {
    std::string text = fmt::format("{}", amount);
    std::size_t exponent = text.find('e');
    if (exponent == text.npos) return text;

    std::string sign = text[0] == '-' ? "-" : "", digits = text.substr(sign.size(), exponent - sign.size());
    int point = std::atoi(text.c_str() + exponent + 1) + 1;  // one digit stands before it
    std::erase(digits, '.');
    if (point <= 0) return sign + "0." + std::string(std::size_t(-point), '0') + digits;
    if (point < int(digits.size())) return sign + digits.insert(std::size_t(point), ".");
    return sign + digits + std::string(std::size_t(point) - digits.size(), '0');
}
