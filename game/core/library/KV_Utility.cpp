/*
 * Writes log messages with a common prefix and draws an index by weight.
 */
#include "game/core/library/KV_Utility.h"
#include <numeric>

void KV_Utility::Log(std::string_view message, const Color&, Severity severity) {
    ::Log::Write(severity, fmt::format("[KV] {}", message));
}

int KV_Utility::RandomIndex(std::span<const float> chances) {
    if (chances.empty()) return -1;
    // The weights needn't add up to 1. With {1, 3} the draw lies between 0 and 4: up to 1 gives
    // index 0, and above that index 1.
    float drawn = std::accumulate(chances.begin(), chances.end(), 0.f) * float(Random::Share()), sum = 0;
    for (std::size_t i = 0; i < chances.size(); ++i)
        if ((sum += chances[i]) >= drawn) return int(i);
    return -1;
}
