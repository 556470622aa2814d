#include "game/ui/tabs/TabLockedButton.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/core/gates/ForceUnlock.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(TabLockedButton);

const std::string& TabLockedButton::GetSaveKey() const {
    if (saveKey.empty()) saveKey = fmt::format("TAB_BUTTON_{}_LOCKED", ID.empty() ? name : ID);
    return saveKey;
}

bool TabLockedButton::Locked() const { return tabsSave->Get(GetSaveKey(), true) && !(forceUnlock && forceUnlock->Unlocked()); }

bool TabLockedButton::IsDue() const {
    switch (lockedType) {
    case LockedType::UnlockAtLevelX: case LockedType::UnlockAtQuestX: return GetGate().IsOpen();
    case LockedType::UnlockTutorialCompleted: return completedTutorials && Contains(completedTutorials->View(), tutorialName);
    default: return false;
    }
}

Gate TabLockedButton::GetGate() const {
    bool isByLevel = lockedType == LockedType::UnlockAtLevelX, isByQuest = lockedType == LockedType::UnlockAtQuestX;
    return {.level = isByLevel ? level : 0, .quest = isByQuest ? questNumber : 0, .text = warnLocked};
}

void TabLockedButton::Initialize() {
    if (forceUnlock) forceUnlock->Init();
    if (!Locked() || std::exchange(isWatching, true)) return;
    GetGate().Watch({this, &TabLockedButton::Check});
    if (completedTutorials) completedTutorials->onChange.Register(this, &TabLockedButton::Check);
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
    std::string text = GetGate().GetText();
    return text.empty() ? warnLocked.Get(level.GetValue()) : text;
}
