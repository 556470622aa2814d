// A kind of ally. The player's own ones are AllySaves, which name a kind by its place in the catalogue.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/allies/types.h"

class Sprite;

class AllyData : public ConfigAsset {
public:
    std::string Name;
    AllyType Type = AllyType::Melee;
    AllyRarity Rarity = AllyRarity::Common;
    Ref<Sprite> AllyNormalIcon, AllyLockedIcon;

    FIELDS(AllyData, ConfigAsset, Name, Type, Rarity, AllyNormalIcon, AllyLockedIcon)
};
