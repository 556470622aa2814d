// What is heard when a card or an ally is turned over: the rarer, the more. All who reveal something ask @RaritySounds.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"

class KV_SoundSet;
enum class Rarity;

class RaritySounds : public ConfigAsset {
public:
    KV_Dictionary<Rarity, Ref<KV_SoundSet>> sounds;
    void Play(Rarity) const;
    FIELDS(RaritySounds, ConfigAsset, sounds)
};
