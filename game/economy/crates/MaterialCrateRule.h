// Makes crates on the road rarer during the quests about perks, and fills them with the material that perk upgrades cost: after
// every second level begun with a quest to upgrade perks, the next level has such a crate. The timer for other crates starts only when
// a crate is opened, and no longer with each level.
#pragma once

class MaterialCrateRule {
public:
    static bool IsOn();             // the current quest is in the range that the rule is for
    static bool AreCratesOff();     // the last quests of the range: no level makes a crate due
    static bool IsTimerResting();   // opening a crate doesn't start the timer for the next one
    static constexpr int timerEnds = 90;  // the number of the quest that stops a running timer
    static bool EndsTimer();        // that quest is the current one
    void CountLevel();              // called before each level loads
    bool IsDue() const { return isDue; }
    bool Take();                    // true once, if a crate of material is due: its caller drops it

private:
    int lastCheckedLevel = -1, consecutiveLevels = 0;
    bool isDue = false;
};
