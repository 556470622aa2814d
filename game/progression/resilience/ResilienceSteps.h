// What patience brings: gifts that unlock one after the other, a list of them for each resilience level.
#pragma once
#include "engine/data/Filled.h"
#include "engine/data/Template.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/Reward.h"

class Sprite;

class RR_Step : public ConfigAsset {
public:
    Reward reward;
    Ref<Sprite> icon;
    KV_Time unlockTimer;
    Ref<Template> ownCard;  // its own, in place of the window's

    void Claim(Vector3 position, int index) const;  // drops fly from that place

    FIELDS(RR_Step, ConfigAsset, reward, icon, unlockTimer, ownCard)
};

class RR_ListSteps : public ConfigAsset {
public:
    Filled<Ref<RR_Step>> steps;
    FIELDS(RR_ListSteps, ConfigAsset, steps)
};
