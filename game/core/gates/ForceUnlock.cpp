/*
 * Records in the save that a feature was unlocked by force, and starts watching the condition once
 * until OnDisable resets it.
 */
#include "game/core/gates/ForceUnlock.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(ForceUnlock);

const std::string& ForceUnlock::GetKey() const {
    if (key.empty()) key = "FORCE_UNLOCKED_" + Utility::ToUpper(name);
    return key;
}
bool ForceUnlock::Unlocked() const { return tabsSave->Get(GetKey(), false); }

void ForceUnlock::Init() {
    if (initialized) return;
    // OnInit may unlock at once, so handlers of OnForceUnlock can run while Initialized() is still
    // false.
    OnInit();
    initialized = true;
}

void ForceUnlock::Unlock() {
    // Set before the event is raised, so handlers that ask Unlocked() already get true.
    tabsSave->Set(GetKey(), true);
    OnForceUnlock.Raise();
}

void ForceUnlock::OnDisable() {
    initialized = false;
    OnForceUnlock.Reset();
}
