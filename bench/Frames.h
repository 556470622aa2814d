// Measures frames that are drawn. Besides the average it reports the least processor time of a single frame, in milliseconds,
// which other programs hardly influence: ms_main for the main thread, ms_all also for the threads that fill the pixels without a
// graphics card.
#pragma once
#include "engine/system/Application.h"
#include <benchmark/benchmark.h>
#include <ctime>

inline void MeasureFrames(benchmark::State& state, Application& game) {
    auto now = [](clockid_t clock) {
        timespec time;
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
    };
    double& main = state.counters["ms_main"].value = 1e9;
    double& all = state.counters["ms_all"].value = 1e9;
    for (auto _ : state) {
        double ownBegin = now(CLOCK_THREAD_CPUTIME_ID), begin = now(CLOCK_PROCESS_CPUTIME_ID);
        game.Step(1.0 / 60);
        main = std::min(main, now(CLOCK_THREAD_CPUTIME_ID) - ownBegin);
        all = std::min(all, now(CLOCK_PROCESS_CPUTIME_ID) - begin);
    }
}
