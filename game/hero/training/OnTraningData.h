// Tells the game that a hero has finished a level of his training.
#pragma once
#include "engine/shared/SharedEvent.h"

class HeroData;

struct OnTraningData {
    Ref<HeroData> Hero;
    std::string SkillID;  // the node
    FIELDS(OnTraningData, NoBase, Hero, SkillID)
};
using OnTraningDataEvent = SharedEvent<OnTraningData>;
