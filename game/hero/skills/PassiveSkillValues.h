// What training has given to one passive skill: its two numbers, summed over the nodes that were trained.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class PassiveSkillValues : public ConfigAsset {
public:
    bool Active() const { return active; }
    float X() const { return x; }
    float Y() const { return y; }
    float GetMultiplierPercentX() const { return active ? 1 + x / 100 : 1; }

    FIELDS(PassiveSkillValues, ConfigAsset)

protected:
    bool active = false;
    float x = 0, y = 0;
};
