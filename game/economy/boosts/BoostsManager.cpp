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
    for (auto& boost : std::vector(boostActives)) boost->UpdateBoost();  // one that ends leaves the list
    if (speed2XBoost) speed2XBoost->UpdateBoost();
}

/// They reach the disk together with everything else of this frame.
void BoostsManager::SaveBoosts() {
    for (auto& boost : boostActives) boost->SaveBoost();
    if (speed2XBoost) speed2XBoost->SaveBoost();
}

/// Tasks count those that the player starts, not one that goes on after a restart.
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
