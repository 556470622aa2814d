// A tutorial: steps in their order. Saves name it by TutorialName and its completed steps by their numbers: neither may change.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/tutorial/types.h"

class TutorialCondition;
class TutorialStep;

class TutorialSet : public ConfigAsset {
public:
    std::string TutorialName;
    bool Track = false;  // reports its steps to analytics, those that have Track as well
    std::string Stage;
    TutorialConditionType StartConditionType = TutorialConditionType::None;
    Ref<TutorialCondition> StartCondition;
    TutorialConditionType SkipConditionType = TutorialConditionType::None;
    Ref<TutorialCondition> SkipCondition;
    std::vector<Ref<TutorialStep>> Steps;
    Event<> OnCompleteStep;  // one of its steps was stored as completed

    int restsUntil = 0;      // the level up to which it leaves the player alone, who has declined it; stored by its TutorialPlayer

    int GetIndex(const Ref<TutorialStep>&) const;  // -1: not one of its steps

    FIELDS(TutorialSet, ConfigAsset, TutorialName, Track, Stage, StartConditionType, StartCondition, SkipConditionType, SkipCondition, Steps)
};
