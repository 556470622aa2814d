#include "game/economy/supplies/AlertHelper.h"
#include "engine/data/Registry.h"
#include "game/economy/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(AlertHelper);

static constexpr const char* alert = "Store/Market/Supply";

void AlertHelper::OnFirstFrame() {
    timedSupply->OnCollect.Register(this, [this] {
        KV_AlertManager::RemoveAlert(alert);
        waitTimedSupply = true;
    });
}

/// Once each time: who has looked at the store and left it there isn't called again.
void AlertHelper::OnFrame() {
    if (!waitTimedSupply || !timedSupply->CanCollect()) return;
    KV_AlertManager::AddAlert(alert);
    waitTimedSupply = false;
}
