// What a step does at its beginning or end.
#pragma once
#include "engine/object/ConfigAsset.h"

class TutorialAction : public ConfigAsset {
public:
    virtual void DoAction(int step, const std::string& tutorialId) = 0;
    FIELDS(TutorialAction, ConfigAsset)
};
