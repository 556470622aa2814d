#include "game/economy/boosts/BoostsManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/services/Prompts.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/Speed2XBoost.h"

REGISTER(BoostsManager);

void BoostsManager::OnFirstFrame() {
    for (auto& boost : boosts) {
        boost->OnStart.Register(this, &BoostsManager::OnStartBoost);
        boost->OnCompleted.Register(this, &BoostsManager::OnCompletedBoost);
    }
    for (auto& boost : boosts) boost->Load();
    if (speed2XBoost) speed2XBoost->Load();
}

void BoostsManager::OnFrame() {
    if (isFocused && framesSinceFocus < ignoreFrames) {
        ++framesSinceFocus;
        return;
    }
    if (TheAds().fullScreenAdActive->GetValue() || RewardManager::IsWatching() || ServicePrompts::GetShown()) return;
    for (auto& boost : std::vector(boostActives)) boost->UpdateBoost();  // a copy: a boost that ends leaves boostActives
    if (speed2XBoost) speed2XBoost->UpdateBoost();
}

/// Puts the running boosts into their save group, which reaches the disk together with all other changes of this frame.
void BoostsManager::SaveBoosts() {
    for (auto& boost : boostActives) boost->SaveBoost();
    if (speed2XBoost) speed2XBoost->SaveBoost();
}

/// Raises onBoostStart, which tasks count, only for boosts that the player starts, not for one that continues after a restart.
void BoostsManager::OnStartBoost(const Ref<BoostSO>& boost) {
    AddOnce(boostActives, boost);
    if (boost->Starts() > 0) RaiseIfSet(onBoostStart, boost->BoostName);
    OnStartAnyBoost.Raise(boost);
}

void BoostsManager::OnCompletedBoost(const Ref<BoostSO>& boost) {
    std::erase(boostActives, boost);
    RaiseIfSet(onBoostEnd, boost->BoostName);
    OnCompleteAnyBoost.Raise(boost);
}
