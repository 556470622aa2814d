// What is heard when something is turned over, and how long the next one waits: the rarer, the more. Cards ask @RaritySounds; allies have
// the @AllySounds, and come at an even pace.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"

class KV_SoundSet;
enum class Rarity;

class RaritySounds : public ConfigAsset {
public:
    KV_Dictionary<Rarity, Ref<KV_SoundSet>> sounds;
    KV_Dictionary<Rarity, float> moments;  // seconds; those without one are shown at the usual pace
    void Play(Rarity) const;
    FIELDS(RaritySounds, ConfigAsset, sounds, moments)
};
