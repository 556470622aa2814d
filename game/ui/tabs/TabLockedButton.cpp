/*
 * Decides whether a section is locked, and saves its opening for good. Initialize() hands Check()
 * to the gate and Unlock() to the event and to forceUnlock, then checks once itself. Whichever
 * comes first writes false to the save and raises onUnlock; later calls of Unlock() do nothing.
 */
#include "game/ui/tabs/TabLockedButton.h"
#include "engine/data/Registry.h"
#include "game/core/gates/ForceUnlock.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(TabLockedButton);

const std::string& TabLockedButton::GetSaveKey() const {
    if (saveKey.empty()) saveKey = fmt::format("TAB_BUTTON_{}_LOCKED", ID.empty() ? name : ID);
    return saveKey;
}

// Without a saved entry the section counts as locked. forceUnlock overrides the save here but
// doesn't change it.
bool TabLockedButton::Locked() const { return tabsSave->Get(GetSaveKey(), true) && !(forceUnlock && forceUnlock->Unlocked()); }

bool TabLockedButton::IsDue() const {
    // The gate of a manual or event lock gets no condition from GetGate(), so its state says
    // nothing about the lock: these types wait for a call of Unlock().
    return lockedType != LockedType::UnlockManual && lockedType != LockedType::UnlockOnEvent && GetGate().IsOpen();
}

Gate TabLockedButton::GetGate() const {
    Gate gate{.text = warnLocked};
    if (lockedType == LockedType::UnlockAtLevelX) gate.level = level;
    if (lockedType == LockedType::UnlockAtQuestX) gate.quest = questNumber;
    if (lockedType == LockedType::UnlockTutorialCompleted) gate.tutorial = tutorialName;
    return gate;
}

void TabLockedButton::Initialize() {
    if (forceUnlock) forceUnlock->Init();
    if (!Locked() || std::exchange(isWatching, true)) return;
    GetGate().Watch({this, &TabLockedButton::Check});
    if (lockedType == LockedType::UnlockOnEvent && onEvent) onEvent->Register(this, &TabLockedButton::Unlock);
    if (forceUnlock) forceUnlock->OnForceUnlock.Register(this, &TabLockedButton::Unlock);
    Check();
}

void TabLockedButton::Unlock() {
    // Asks the save and not Locked(): with forceUnlock in effect Locked() is already false, yet
    // the opening must still be saved and announced.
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
