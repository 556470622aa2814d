// The sounds for revealing something, by its rarity, and how long the next one waits then: the rarer, the longer. Cards use @RaritySounds.
// Allies use @AllySounds, and are revealed at an even pace.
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
