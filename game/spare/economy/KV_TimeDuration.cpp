/*
 * Carries full minutes and hours upwards and formats the result: 0 hours, 90 minutes and 75
 * seconds become "1h 31m 15s".
 */
#include "game/spare/economy/KV_TimeDuration.h"
#include <fmt/format.h>

void KV_TimeDuration::Redistribute() {
    // Seconds go first, because their carry can complete another hour.
    minutes += seconds / 60;
    seconds %= 60;
    hours += minutes / 60;
    minutes %= 60;
}

std::string KV_TimeDuration::ToString() const {
    if (hours > 0) return fmt::format("{}h {}m {}s", hours, minutes, seconds);
    if (minutes > 0) return fmt::format("{}m {}s", minutes, seconds);
    return fmt::format("{}s", seconds);
}
