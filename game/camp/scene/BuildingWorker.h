// Where somebody stands while he works in a building. Among what the building shows while it produces; the GroupPatrolling beside
// it says what he does there.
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

    Ref<SceneObject> place;  // his own, as long as he has it
};
