// Finishes the current quest, however far the player has got with it, and takes its reward.
#pragma once
#include "game/progression/quests/QuestManager.h"

inline void FinishQuest() {
    QuestManager::ForceFinishCurrentQuest();
    QuestManager::CollectReward({});
}
