/*
 * Answers KV_AlertManager whenever it asks, rather than watching the supply; without a lock,
 * CanCollect alone decides.
 */
#include "game/store/supplies/AlertHelper.h"
#include "engine/data/Registry.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(AlertHelper);

void AlertHelper::OnFirstFrame() {
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) { mark(alert, !(lock && lock->Locked()) && timedSupply->CanCollect()); });
}
