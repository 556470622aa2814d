// The gifts of the resilience rewards: RR_Step is one, with the time that it takes to unlock, RR_ListSteps holds those of one level.
#pragma once
#include "engine/data/Filled.h"
#include "engine/data/Template.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/Reward.h"

class Sprite;

class RR_Step : public ConfigAsset {
public:
    Reward reward;
    Ref<Sprite> icon;  // if not set, the reward's own
    KV_Time unlockTimer;
    Ref<Template> ownCard;  // shown in place of the window's usual card

    void Claim(Vector3 position, int index) const;  // the drops fly from the position

    FIELDS(RR_Step, ConfigAsset, reward, icon, unlockTimer, ownCard)
};

class RR_ListSteps : public ConfigAsset {
public:
    Filled<Ref<RR_Step>> steps;
    FIELDS(RR_ListSteps, ConfigAsset, steps)
};
