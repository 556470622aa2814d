#include "game/store/catalogue/StoreEntry.h"
#include "game/progression/Gate.h"
#include "game/ui/alerts/KV_AlertManager.h"

bool StoreEntry::CheckUnlock() {
    if (!Locked) return true;
    if (!Gate{.level = LevelUnlock, .quest = QuestUnlock}.IsOpen()) return false;
    return !TutorialUnlock || (completedTutorials && completedTutorials->Contains(TutorialCompletedUnlock));
}

void StoreEntry::AlertUnlock() { if (!Alert.empty()) KV_AlertManager::AddAlert(Alert); }
