// For work that may never end: co_await WithTimeLimit(cloud.Save(...), 45, "Cloud save").
#pragma once
#include "engine/time/Routine.h"
#include <fmt/format.h>

struct TimedOut : std::runtime_error {
    using runtime_error::runtime_error;
};

namespace TimeLimits {
using End = std::shared_ptr<Answer<bool>>;

template <class T>
Task<> TellEnd(Task<T> work, End end) {
    try {
        co_await work;
    } catch (...) {  // WithTimeLimit() gets the failure from the work itself
    }
    end->Give(true);
}
inline Task<> Ring(double seconds, End end) {
    co_await RealSeconds{seconds};
    end->Give(false);
}
}  // namespace TimeLimits

/// Returns the work's result, or throws its failure. Throws TimedOut after so many real seconds; the work then goes on for nothing.
template <class T>
Task<T> WithTimeLimit(Task<T> work, double seconds, std::string what) {
    auto end = std::make_shared<Answer<bool>>();
    TimeLimits::TellEnd(work, end);
    if (!end->IsHere()) TimeLimits::Ring(seconds, end);
    if (!co_await *end) throw TimedOut(fmt::format("{} timed out after {:.3g}s.", what, seconds));
    co_return work.Get();
}
