// The list of all levels: a tutorial, packs of levels, and after the last level the ones from loopFromLevel on again, for ever.
#pragma once
#include "engine/data/Template.h"

class KV_LevelPack : public ConfigAsset {
public:
    std::vector<Ref<Template>> levels;
    FIELDS(KV_LevelPack, ConfigAsset, levels)
};

class KV_LevelsSettings : public ConfigAsset {
public:
    bool startWithTutorialLevel = false;
    Ref<Template> tutorialLevel;
    std::vector<Ref<KV_LevelPack>> levelPacks;
    int loopFromLevel = 1;  // counts from 1

    int LevelCount() const;
    /// The level with that index, from 1. Index 0 is the tutorial; null for a negative one.
    Ref<Template> GetLevel(int index) const;

    struct Place {
        Ref<KV_LevelPack> pack;
        int packIndex = -1, indexInPack = -1;
        bool looping = false;
    };
    Place GetPackFromLevelIndex(int index) const;

    FIELDS(KV_LevelsSettings, ConfigAsset, startWithTutorialLevel, tutorialLevel, levelPacks, loopFromLevel)
};
