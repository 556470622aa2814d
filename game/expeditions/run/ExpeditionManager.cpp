#include "game/expeditions/run/ExpeditionManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/camp/model/Worker.h"

REGISTER(ExpeditionManager);

void ExpeditionManager::OnCreate() {
    loaded = true;
    OnLoad.Raise();
}

bool ExpeditionManager::ThisWorkerInExpedition(const Worker& worker) const {
    return std::ranges::any_of(activeExpeditions, [&](auto& expedition) { return Contains(expedition->IndexAllies, worker.IndexAlly); });
}
