#include "game/ui/tabs/TabLockedButton.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/core/gates/ForceUnlock.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(TabLockedButton);

std::string TabLockedButton::GetSaveKey() const { return fmt::format("TAB_BUTTON_{}_LOCKED", ID.empty() ? name : ID); }

bool TabLockedButton::Locked() const { return tabsSave->Get(GetSaveKey(), true) && !(forceUnlock && forceUnlock->Unlocked()); }

bool TabLockedButton::IsDue() const {
    switch (lockedType) {
    case LockedType::UnlockAtLevelX: return currentLevel && currentLevel->GetValue() >= level.GetValue();
    case LockedType::UnlockAtQuestX: return QuestManager::CurrentQuest() >= questNumber.GetValue();
    case LockedType::UnlockTutorialCompleted: return completedTutorials && Contains(completedTutorials->View(), tutorialName);
    default: return false;
    }
}

void TabLockedButton::Initialize() {
    if (forceUnlock) forceUnlock->Init();
    if (!Locked() || std::exchange(isWatching, true)) return;
    if (currentLevel) currentLevel->onChange.Register(this, &TabLockedButton::Check);
    if (completedTutorials) completedTutorials->onChange.Register(this, &TabLockedButton::Check);
    if (lockedType == LockedType::UnlockAtQuestX) QuestManager::Instance()->OnUpdateQuest.Register(this, &TabLockedButton::Check);
    if (lockedType == LockedType::UnlockOnEvent && onEvent) onEvent->Register(this, &TabLockedButton::Unlock);
    if (forceUnlock) forceUnlock->OnForceUnlock.Register(this, &TabLockedButton::Unlock);
    Check();
}

void TabLockedButton::Unlock() {
    if (!tabsSave->Get(GetSaveKey(), true)) return;
    tabsSave->Set(GetSaveKey(), false);
    onUnlock.Raise();
}

void TabLockedButton::WarnLocked() const { UIWarnings::ShowWarn(GetLockedText()); }

std::string TabLockedButton::GetLockedText() const {
    if (!warnLocked2.IsEmpty() && IsOn(warn2Variable)) return warnLocked2.Get();
    if (lockedType == LockedType::UnlockAtLevelX) return warnLocked.Get(level.GetValue());
    if (lockedType == LockedType::UnlockAtQuestX) return warnLocked.Get(questNumber.GetValue());
    return warnLocked.Get();
}
