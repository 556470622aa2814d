// Values that can be set from afar decide whether the offerwall's reward centre may be seen, and how often it asks.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class ForceHideRewardCenterFromRemote : public Component {
public:
    Usual<SharedBool> showRewardCenter;
    Usual<SharedInt> rewardCenterSeconds;

    void SetHideOrShowRewardCenter();

    FIELDS(ForceHideRewardCenterFromRemote, Component, showRewardCenter, rewardCenterSeconds)
    OPERATIONS(ForceHideRewardCenterFromRemote, SetHideOrShowRewardCenter)
};
