// Remote settings for the reward centre of the offerwall: whether it is shown, and how often it asks its server.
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
