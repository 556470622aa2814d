// Counts the days on which the game was started, for analytics. The first day is 0.
#pragma once

class KV_DailyActiveDaysTracker {
public:
    static void Initialize();  // at each start
    static int ActiveDay();
};
