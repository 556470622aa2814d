// On how many days the game was started: reports tell it. The first one counts as 0.
#pragma once

class KV_DailyActiveDaysTracker {
public:
    static void Initialize();  // at each start
    static int ActiveDay();
};
