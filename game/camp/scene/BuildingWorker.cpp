/*
 * Rebuilds the worker's figure from nothing at each change: the old place is destroyed, then a new
 * one goes to CampActions, which loads the figure into it.
 */
#include "game/camp/scene/BuildingWorker.h"
#include "engine/data/Registry.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/Worker.h"
#include "game/camp/scene/Building.h"
#include "game/camp/scene/CampActions.h"
#include "game/camp/scene/GroupPatrolling.h"

REGISTER(BuildingWorker);

void BuildingWorker::OnCreate() {
    // While the object is off, the event is ignored, because OnEnable fetches whoever works there
    // by then.
    GetInParents<Building>(true)->data->onUpdateWorker.Register(this, [this] { if (IsActiveAndEnabled()) Fetch(); });
}

void BuildingWorker::SendHome() { if (place) Destroy(*place); }

void BuildingWorker::Fetch() {
    SendHome();
    auto* camp = TheWorld().Find<CampActions>();
    Ref<Worker> worker = GetInParents<Building>(true)->data->GetWorker();
    if (!camp || !worker) return;
    place = &TheWorld().Create("Worker", &GetObject());
    camp->StartPatrol(*worker, Get<GroupPatrolling>(), *place);
}
