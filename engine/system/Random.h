// The game's only source of random numbers. A seed makes a run repeatable, and a test can set the next numbers.
#pragma once
#include <cstdint>
#include <deque>
#include <span>
#include <type_traits>

class Random {
public:
    /// At least `low` and below `high`; `low` if high isn't greater.
    static int Range(int low, int high);
    /// Both ends are possible.
    static float Range(float low, float high);
    static double Share() { return Range(0.f, 1.f); }  // 0 to 1

    /// A random element of the list; if it has only one, that doesn't use up a random number. For an empty list, logs an error with the
    /// caller's line, and returns a default element.
    template <class List>
    static auto& Pick(List& list, const char* file = __builtin_FILE(), int line = __builtin_LINE()) {
        static std::remove_reference_t<decltype(list[0])> nothing{};
        if (list.empty()) {
            ReportNothing(file, line);
            return nothing;
        }
        return list[list.size() < 2 ? 0 : std::size_t(Range(0, int(list.size())))];
    }

    static void Seed(std::uint64_t);
    /// For tests: sets the next random numbers, as shares of their range from 0 to 1. They repeat for ever; an empty list ends that.
    static void Script(std::span<const double> shares);

private:
    static void ReportNothing(const char* file, int line);
};
