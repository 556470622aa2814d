/*
 * Counts levels begun under a quest to upgrade perks and, at the second, leaves one crate due
 * until Take hands it out.
 */
#include "game/economy/crates/MaterialCrateRule.h"
#include "game/core/RunBoard.h"
#include "game/progression/Gate.h"
#include "game/progression/ProgressionBoard.h"

static bool IsBetween(int first, int last) { return Gate{.quest = first}.IsOpen() && !Gate{.quest = last + 1}.IsOpen(); }

bool MaterialCrateRule::IsOn() { return IsBetween(80, 100); }
bool MaterialCrateRule::AreCratesOff() { return IsBetween(99, 100); }
bool MaterialCrateRule::IsTimerResting() { return IsBetween(89, 90); }
bool MaterialCrateRule::EndsTimer() { return IsBetween(timerEnds, timerEnds); }

/// A level that is played again doesn't count.
void MaterialCrateRule::CountLevel() {
    if (!IsOn() || TheProgression().currentGoal->GetValue() != QuestType::UpgradePerks) {
        consecutiveLevels = 0;
        return;
    }
    // The exchange stores the level before the counter is touched, so a repeat neither counts nor
    // resets: levels 7, 7, 8 make a crate due at 8.
    if (std::exchange(lastCheckedLevel, TheRun().Level()) == TheRun().Level() || ++consecutiveLevels < 2) return;
    consecutiveLevels = 0;
    isDue = true;
}

bool MaterialCrateRule::Take() { return isDue && IsOn() && std::exchange(isDue, false); }
