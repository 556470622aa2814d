// Starts a set of missions with the battle, and looks whether its time is over.
#pragma once
#include "engine/object/Component.h"

class KV_MissionsManagerSO;

class KV_MissionsManager : public Component {
public:
    Needed<KV_MissionsManagerSO> missionsManager;
    FIELDS(KV_MissionsManager, Component, missionsManager)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float contUpdate = 0;
};
