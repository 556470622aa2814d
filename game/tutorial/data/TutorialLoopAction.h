// An action that a tutorial's step runs for as long as the step lasts. The asset itself holds its state, as with a TutorialCondition.
#pragma once
#include "engine/object/ConfigAsset.h"

class TutorialLoopAction : public ConfigAsset {
public:
    virtual void StartLoop() = 0;
    virtual void Update() = 0;   // in every frame until the step's end is reached
    virtual void EndLoop() = 0;  // also when the step is cut short
    FIELDS(TutorialLoopAction, ConfigAsset)
};
