#include "game/store/supplies/AlertHelper.h"
#include "engine/data/Registry.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(AlertHelper);

void AlertHelper::OnFirstFrame() {
    timedSupply->OnCollect.Register(this, [this] {
        KV_AlertManager::RemoveAlert(alert);
        Wait();
    });
    Wait();
}

void AlertHelper::Wait() {
    waitTimedSupply = true;
    comesBack = timedSupply->GetEnd();
}

/// Once each time: who has looked there and left it there isn't called again.
void AlertHelper::OnFrame() {
    if (!waitTimedSupply || InternetTimeHelper::TimeNow() <= comesBack || (lock && lock->Locked()) || !timedSupply->CanCollect()) return;
    KV_AlertManager::AddAlert(alert);
    waitTimedSupply = false;
}
