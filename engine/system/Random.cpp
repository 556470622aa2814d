/*
 * Draws a share from 0 to 1, either scripted or from the 64-bit state, and stretches it over the
 * range asked for.
 */
#include "engine/system/Random.h"
#include "engine/object/Statics.h"
#include "engine/system/Log.h"
#include <algorithm>
#include <vector>

namespace {
struct RandomSource {
    std::uint64_t state = 0x9E3779B97F4A7C15;
    std::vector<double> script;
    std::size_t next = 0;

    std::uint64_t Draw() {  // splitmix64: short, fast, and the same on every machine
        std::uint64_t z = state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }
    double DrawShare(double steps) {
        // A script leaves the state untouched, so the seeded sequence later goes on where it
        // stopped.
        if (!script.empty()) return script[next++ % script.size()];
        // Keeps 53 bits, which a double holds exactly. Divided by 2^53 they stay below 1; by 2^53
        // - 1 they can reach it.
        return double(Draw() >> 11) / steps;
    }
};
constexpr double exclusive = 0x1p53, inclusive = 0x1p53 - 1;
}  // namespace

int Random::Range(int low, int high) {
    if (high <= low) return low;
    double share = Statics<RandomSource>().DrawShare(exclusive);
    // A scripted share of 1 would give 6 for Range(0, 6); the minimum makes it 5.
    return int(std::min<std::int64_t>(low + std::int64_t(share * (double(high) - low)), high - 1));
}

float Random::Range(float low, float high) {
    double share = Statics<RandomSource>().DrawShare(inclusive);
    return float(low + (double(high) - low) * share);
}

void Random::ReportNothing(const char* file, int line) { Log::Error("{}:{}: there is nothing to pick from", file, line); }

void Random::Seed(std::uint64_t seed) { Statics<RandomSource>().state = seed; }

void Random::Script(std::span<const double> shares) {
    auto& source = Statics<RandomSource>();
    source.script.assign(shares.begin(), shares.end());
    source.next = 0;
}
