// The chest with the wheel's prize: it trembles, opens, and says when it is open. Each time it is shown.
#pragma once
#include "engine/object/Component.h"

class KV_SoundSet;

class WOF_LootCrate : public Component {
public:
    float timeToOpen = 0.5f, timeToHideLoot = 0.9f;  // seconds
    Ref<KV_SoundSet> SFX_OpenLoot;
    FIELDS(WOF_LootCrate, Component, timeToOpen, timeToHideLoot, SFX_OpenLoot)

protected:
    void OnEnable() override { StartRoutine(Open()); }

private:
    Routine Open();
};
