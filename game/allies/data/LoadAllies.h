// A step of the start-up: the figures of all allies. It doesn't hold the player up: who comes late, comes when he is there.
#pragma once
#include "engine/shared/SceneLocal.h"

class AlliesManager;

class LoadAllies : public Component {
public:
    Ref<DoneFlag> boolVariableInstancer;
    float maxWaitTime = 1;  // real seconds

    FIELDS(LoadAllies, Component, boolVariableInstancer, maxWaitTime)

protected:
    void OnFirstFrame() override;

private:
    void OnLoad() { if (--missing == 0) SetIfSet(boolVariableInstancer, true); }
    int missing = 0;
};
