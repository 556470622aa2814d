/*
 * Checks the conditions under which an entry of the store appears, and raises its alert when told
 * to.
 */
#include "game/store/catalogue/StoreEntry.h"
#include "game/core/events/SharedCondition.h"
#include "game/progression/Gate.h"
#include "game/ui/alerts/KV_AlertManager.h"

bool StoreEntry::CheckUnlock() {
    if (!Locked) return true;
    if (!Gate{.level = LevelUnlock, .quest = QuestUnlock, .tutorial = TutorialUnlock ? TutorialCompletedUnlock : ""}.IsOpen()) return false;
    // A condition counts only if it is both switched on and set; one that is missing doesn't keep
    // the entry locked.
    return !IsConditionLock || !ConditionLock || ConditionLock->Call();
}

void StoreEntry::AlertUnlock() { if (!Alert.empty()) KV_AlertManager::AddAlert(Alert); }
