// The one source of chance. A seed makes a run repeatable, and a test can say what comes next.
#pragma once
#include <cstdint>
#include <deque>
#include <span>
#include <type_traits>

class Random {
public:
    /// At least low, below high; low when there is nothing between them.
    static int Range(int low, int high);
    /// Both ends are possible.
    static float Range(float low, float high);
    static double Share() { return Range(0.f, 1.f); }  // 0 to 1

    /// One of several; nothing is drawn where there is but one. Of none it is one that says nothing, and an error names who asked.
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
    /// The next draws, as shares of their range from 0 to 1. They repeat for ever; an empty list ends that.
    static void Script(std::span<const double> shares);

private:
    static void ReportNothing(const char* file, int line);
};
