// A step of the start-up: loads the figures of all allies. It is over after maxWaitTime at the latest; figures that take longer appear
// in the game once they are loaded.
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
