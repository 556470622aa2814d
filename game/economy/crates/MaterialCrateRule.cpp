#include "game/economy/crates/MaterialCrateRule.h"
#include "game/core/registry/AssetsBox.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"

static bool IsBetween(int first, int last) { return QuestManager::CurrentQuest() >= first && QuestManager::CurrentQuest() <= last; }

bool MaterialCrateRule::IsOn() { return IsBetween(80, 100); }
bool MaterialCrateRule::AreCratesOff() { return IsBetween(99, 100); }
bool MaterialCrateRule::IsTimerResting() { return IsBetween(89, 90); }
bool MaterialCrateRule::EndsTimer() { return IsBetween(90, 90); }

/// The same level once more counts nothing.
void MaterialCrateRule::CountLevel() {
    auto quest = IsOn() ? QuestManager::CurrentQuestData() : nullptr;
    if (!quest || quest->QuestType != QuestType::UpgradePerks) return void(consecutiveLevels = 0);
    if (std::exchange(lastCheckedLevel, AssetsBox::Level()) == AssetsBox::Level() || ++consecutiveLevels < 2) return;
    consecutiveLevels = 0;
    isDue = true;
}

bool MaterialCrateRule::Take() { return isDue && IsOn() && std::exchange(isDue, false); }
