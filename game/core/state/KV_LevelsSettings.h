// The list of all levels: packs of level objects, and a tail that repeats for ever.
#pragma once
#include "engine/data/Template.h"

class KV_LevelPack : public ConfigAsset {
public:
    std::vector<Ref<Template>> levels;
    FIELDS(KV_LevelPack, ConfigAsset, levels)
};

class KV_LevelsSettings : public ConfigAsset {
public:
    std::vector<Ref<KV_LevelPack>> levelPacks;
    int loopFromLevel = 1;  // counts from 1

    int LevelCount() const;
    Ref<Template> GetLevel(int index) const;  // counts from 1

    struct Place {
        Ref<KV_LevelPack> pack;
        int packIndex = -1, indexInPack = -1;
        bool looping = false;
    };
    Place GetPackFromLevelIndex(int index) const;

    FIELDS(KV_LevelsSettings, ConfigAsset, levelPacks, loopFromLevel)
};
