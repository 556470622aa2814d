// What a step does as long as it lasts. Its state is the asset's, like that of conditions.
#pragma once
#include "engine/object/ConfigAsset.h"

class TutorialLoopAction : public ConfigAsset {
public:
    virtual void StartLoop() = 0;
    virtual void Update() = 0;   // in every frame until the step's end is reached
    virtual void EndLoop() = 0;  // also when the step is cut short
    FIELDS(TutorialLoopAction, ConfigAsset)
};
