/*
 * Unlocks once the current quest reaches QuestNumber, either directly in OnInit or through
 * CheckUnlock, which runs on quest updates and unregisters itself after unlocking.
 */
#include "game/core/gates/ForceUnlockQuest.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(ForceUnlockQuest);

void ForceUnlockQuest::OnInit() {
    if (QuestManager::CurrentQuest() >= QuestNumber) return Unlock();
    QuestManager::Instance()->OnUpdateQuest.Register(this, &ForceUnlockQuest::CheckUnlock);
}

void ForceUnlockQuest::CheckUnlock() {
    if (QuestManager::CurrentQuest() < QuestNumber) return;
    Unlock();
    QuestManager::Instance()->OnUpdateQuest.Unregister(this, &ForceUnlockQuest::CheckUnlock);
}
