// Shows a building's worker at his place in the camp's scene. Its object is one of those that a building shows while it produces
// (BuildingReference::vfxOnProducting); the GroupPatrolling on the same object says where he walks, or what he does there.
#pragma once
#include "engine/object/Component.h"

class BuildingWorker : public Component {
public:
    FIELDS(BuildingWorker, Component)

protected:
    void OnCreate() override;
    void OnEnable() override { Fetch(); }
    void OnDisable() override { SendHome(); }

private:
    void Fetch();
    void SendHome();

    Ref<SceneObject> place;  // parent of the worker's figure; none without a worker
};
