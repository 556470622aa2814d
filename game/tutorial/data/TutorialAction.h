// An action that a tutorial's step runs at its beginning or end, such as ActionGiveCurrency.
#pragma once
#include "engine/object/ConfigAsset.h"

class TutorialAction : public ConfigAsset {
public:
    virtual void DoAction(int step, const std::string& tutorialId) = 0;
    FIELDS(TutorialAction, ConfigAsset)
};
