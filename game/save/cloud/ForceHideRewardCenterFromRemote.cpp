#include "game/save/cloud/ForceHideRewardCenterFromRemote.h"
#include "engine/data/Registry.h"
#include "engine/services/offers/RewardCenter.h"

REGISTER(ForceHideRewardCenterFromRemote);

void ForceHideRewardCenterFromRemote::SetHideOrShowRewardCenter() {
    Statics<RewardCenter>().isForceHidden = !showRewardCenter->GetValue();
    Statics<RewardCenter>().fetchInterval = rewardCenterSeconds->GetValue();
}
