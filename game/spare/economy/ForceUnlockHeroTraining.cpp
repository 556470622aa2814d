/*
 * Compares a shared count of trainings with a threshold, once at the start and then on each change
 * until it is reached.
 */
#include "game/spare/economy/ForceUnlockHeroTraining.h"
#include "engine/data/Registry.h"

REGISTER(ForceUnlockHeroTraining);

void ForceUnlockHeroTraining::OnInit() {
    if (AmountTrained->GetValue() >= AmountTrainings) return Unlock();
    AmountTrained->onChange.Register(this, &ForceUnlockHeroTraining::CheckUnlock);
}

void ForceUnlockHeroTraining::CheckUnlock() {
    if (AmountTrained->GetValue() < AmountTrainings) return;
    Unlock();
    // Later trainings then don't unlock again.
    AmountTrained->onChange.Unregister(this, &ForceUnlockHeroTraining::CheckUnlock);
}
