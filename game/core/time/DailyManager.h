// Moves the daily mark when 24 hours have passed since it, a little later, so that every feature finds out that there is a new
// day: most look once a second. If the game ends before that, they find out at the next start.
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
