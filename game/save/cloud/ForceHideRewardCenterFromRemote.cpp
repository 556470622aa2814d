#include "game/save/cloud/ForceHideRewardCenterFromRemote.h"
#include "engine/data/Registry.h"
#include "engine/services/offers/RewardCenter.h"

REGISTER(ForceHideRewardCenterFromRemote);

void ForceHideRewardCenterFromRemote::SetHideOrShowRewardCenter() {
    Statics<RewardCenter>().isForceHidden = !show_reward_center->GetValue();
    Statics<RewardCenter>().fetchInterval = fetch_timer->GetValue();
}
