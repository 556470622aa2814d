// Begins a new day for all daily features, 24 hours after the last one: it moves the mark that DailyTime reads. It does so some
// seconds late, so that every feature has noticed the new day by then: most check once a second. If the game ends before the
// mark has moved, the features notice at the next start.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/Interval.h"

class KV_SaveGroup;

class DailyManager : public Component {
public:
    Usual<KV_SaveGroup> playerConfigs;

    FIELDS(DailyManager, Component, playerConfigs)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    bool HasDayPassed() const;
    void Check();
    void BeginDay();

    DateTime dailyTime;
    bool isWaiting = false;
    Interval check{1};
};
