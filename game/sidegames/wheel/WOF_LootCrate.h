// The animation of the chest with the wheel's prize, played whenever the object is enabled: the chest rattles, glitters, bursts
// open, closes and disappears. Then it raises endLootCrate.
#pragma once
#include "engine/object/Component.h"

class KV_SoundSet;
class ParticleEffect;

class WOF_LootCrate : public Component {
public:
    static constexpr float secondsToLoot = 2.5f;
    float timeToHideLootCurrencies = 1, timeToHideLootSupply = 1.24f;  // real seconds between closing and disappearing
    Needed<SceneObject> crate;
    Needed<ParticleEffect> FX_Aura, FX_Loot;
    Ref<KV_SoundSet> SFX_OpenLoot;
    FIELDS(WOF_LootCrate, Component, timeToHideLootCurrencies, timeToHideLootSupply, crate, FX_Aura, FX_Loot, SFX_OpenLoot)

protected:
    void OnEnable() override { StartRoutine(Open()); }

private:
    Routine Open();
};
