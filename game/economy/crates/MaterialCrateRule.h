// While the quests are about perks, crates on the road are rarer and hold what their upgrades cost: every second level that is
// begun on such a quest, the next one has a crate of material. No other crate comes due meanwhile.
#pragma once

class MaterialCrateRule {
public:
    static bool IsOn();             // the current quest is one of that stretch
    static bool AreCratesOff();     // its last ones: no crate at all
    static bool IsTimerResting();   // opening one doesn't begin the wait for the next
    static constexpr int timerEnds = 90;  // with this quest the wait that has begun is given up
    static bool EndsTimer();
    void CountLevel();              // before it loads
    bool IsDue() const { return isDue; }
    bool Take();                    // true once

private:
    int lastCheckedLevel = -1, consecutiveLevels = 0;
    bool isDue = false;
};
