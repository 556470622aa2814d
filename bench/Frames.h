// Draws frame after frame, and also tells the least that one took of the processor, in milliseconds: what other programs do meanwhile
// hardly shows in it. ms_main is the thread that the next frame waits for, ms_all has those that fill the pixels in software drawing, too.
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
