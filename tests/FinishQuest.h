// The quest that is on is done, however far he was, and its reward taken.
#pragma once
#include "game/progression/quests/QuestManager.h"

inline void FinishQuest() {
    QuestManager::ForceFinishCurrentQuest();
    QuestManager::CollectReward({});
}
