// Values that can be set from afar decide whether the offerwall's reward centre may be seen, and how often it asks.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class ForceHideRewardCenterFromRemote : public Component {
public:
    Needed<SharedBool> show_reward_center;
    Needed<SharedInt> fetch_timer;

    void SetHideOrShowRewardCenter();

    FIELDS(ForceHideRewardCenterFromRemote, Component, show_reward_center, fetch_timer)
    OPERATIONS(ForceHideRewardCenterFromRemote, SetHideOrShowRewardCenter)
};
