/*
 * Keeps the lock's state in the save group under a key made from the asset's name.
 */
#include "game/progression/LockAny.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(LockAny);

const std::string& LockAny::GetKey() const {
    if (!key.empty()) return key;
    key = "LOCK_" + Utility::ToUpper(name);
    std::ranges::replace(key, ' ', '_');
    return key;
}

// A lock that was never saved counts as locked.
bool LockAny::Locked() const { return lockAnySave->Get(GetKey(), true); }
void LockAny::ShowWarn() const { UIWarnings::ShowWarn(GetLockedText()); }

void LockAny::Unlock() {
    // Saved first, so that receivers of onUnlock already find it open.
    lockAnySave->Set(GetKey(), false);
    onUnlock.Raise();
}
