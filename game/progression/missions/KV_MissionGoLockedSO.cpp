/*
 * Decides whether the way is locked and shows the matching message. Both methods branch on
 * lockType alike, so the lock that is asked is also the one that explains itself.
 */
#include "game/progression/missions/KV_MissionGoLockedSO.h"
#include "engine/data/Registry.h"
#include "game/progression/LockAny.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(KV_MissionGoLockedSO);

Gate KV_MissionGoLockedSO::GetGate() const {
    // A Quest lock with value 12 gives level 0 and quest 12.
    return {.level = lockType == LockType::Level ? value : 0, .quest = lockType == LockType::Quest ? value : 0, .text = lockText};
}

bool KV_MissionGoLockedSO::IsLocked() const {
    if (lockType == LockType::TabLock) return tabLock->Locked();
    if (lockType == LockType::LockAny) return lockAny->Locked();
    return !GetGate().IsOpen();
}

void KV_MissionGoLockedSO::ShowLockMessage() const {
    if (lockType == LockType::TabLock) return tabLock->WarnLocked();
    if (lockType == LockType::LockAny) return lockAny->ShowWarn();
    GetGate().Warn();
}
