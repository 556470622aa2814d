// All tutorials of the first hours in their order. There may be several packs, of which each player gets one.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class TutorialSet;
class TutorialStep;

class TutorialPack : public ConfigAsset {
public:
    std::string PackName;
    std::vector<Ref<TutorialSet>> Tutorials;
    Event<std::string, Ref<TutorialSet>, Ref<TutorialStep>> OnStartStep, OnEndStep;  // with the pack's name

    FIELDS(TutorialPack, ConfigAsset, PackName, Tutorials)

protected:
    void OnEnable() override { OnStartStep.Reset(); OnEndStep.Reset(); }
};
