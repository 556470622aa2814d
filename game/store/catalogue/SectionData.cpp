/*
 * Decides whether a section is open, from its own StoreEntry conditions and from an optional lock
 * that can raise the section's alert.
 */
#include "game/store/catalogue/SectionData.h"
#include "game/progression/LockAny.h"

REGISTER(SubSectionData);
REGISTER(SectionData);

bool SectionData::LockedAny() const { return LockAny && LockAny->Locked(); }

bool SectionData::CheckUnlock() {
    if (LockAny) {
        LockAny->Init();
        // Unregistering first keeps repeated checks from leaving AlertUnlock registered twice, and
        // drops it once the lock is open.
        LockAny->Unregister(this, &SectionData::AlertUnlock);
        if (LockAny->Locked()) LockAny->Register(this, &SectionData::AlertUnlock);
    }
    return !Locked || (StoreEntry::CheckUnlock() && !LockedAny());
}
