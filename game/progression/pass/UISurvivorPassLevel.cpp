/*
 * Shows one level's two rewards and lets the player claim them or ask for the premium pass.
 * OnCreate hooks up events and buttons once; Setup then picks the level, and may do so again when
 * the row is reused. Both sides run through the same methods, told apart by the mission type, and
 * what can be claimed is asked of the manager at each update.
 */
#include "game/progression/pass/UISurvivorPassLevel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/economy/Reward.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UISurvivorPassLevel);

void UISurvivorPassLevel::OnCreate() {
    auto& pass = *survivorPassManager;
    for (auto* event : {&pass.OnNewDay, &pass.OnNewSeason, &pass.OnLevelUpgrade, &pass.OnPurchasedPremium})
        event->Register(this, &UISurvivorPassLevel::UpdateAll);
    // The handlers read passLevel at the click, so a row that moves to another level needs no new
    // ones.
    free.claimButton->SetupOnClick([this] { Claim(free, SP_MissionType::Free); });
    premium.claimButton->SetupOnClick([this] { Claim(premium, SP_MissionType::Premium); });
    buttonPurchasePremium->onClick.Register(this, &UISurvivorPassLevel::OnClickPurchasePremium);
}

void UISurvivorPassLevel::Setup(int level) {
    // Set first, because everything below looks up its reward and state by this level.
    passLevel = level;
    badgeText->SetText(std::to_string(level));
    ShowReward(free, SP_MissionType::Free);
    ShowReward(premium, SP_MissionType::Premium);
    UpdateAll();
}

void UISurvivorPassLevel::ShowReward(const Side& side, SP_MissionType type) const {
    auto reward = survivorPassManager->GetReward(type, passLevel);
    if (!reward) return;
    side.icon->SetIcon(reward->GetIcon());
    side.amount->SetText(reward->GetAmountText(reward->RewardType == RewardType::Currency ? "" : "×"));
}

void UISurvivorPassLevel::UpdateAll() {
    // Events can arrive between OnCreate and the first Setup, while the level is still 0 and there
    // is nothing to show.
    if (passLevel < 1) return;
    bool isReached = survivorPassManager->Level() >= passLevel;
    badge->SetSurface(isReached ? "Legendary" : "well");
    nextRing->SetActive(survivorPassManager->Level() == passLevel);
    UpdateSide(free, SP_MissionType::Free);
    UpdateSide(premium, SP_MissionType::Premium);
    buttonPurchasePremium->SetInteractable(!survivorPassManager->PremiumPass());
}

void UISurvivorPassLevel::UpdateSide(const Side& side, SP_MissionType type) const {
    bool isClaimed = survivorPassManager->IsRewardClaimed(type, passLevel);
    side.claimed->SetActive(isClaimed);
    side.panel->SetSurface(isClaimed ? side.panelClaimed : side.panelNormal);
    side.icon->SetGrey(isClaimed);
    side.claimButton->SetActive(survivorPassManager->CanCollectReward(type, passLevel));
    // The lock is optional, so a side may leave it unset.
    if (side.lockIcon) side.lockIcon->SetActive(!survivorPassManager->PremiumPass());
}

void UISurvivorPassLevel::Claim(const Side& side, SP_MissionType type) {
    Tween::CompleteAll(&side.panel->GetObject());
    Tween::PunchScale(side.panel->GetObject(), Vector3(0.06f), 0.3f, Clock::Real);
    survivorPassManager->CollectReward(type, passLevel, side.icon->GetObject().GetPosition());
    // A claim changes only this side, so the other one is left as it is.
    UpdateSide(side, type);
}

void UISurvivorPassLevel::OnClickPurchasePremium() {
    // Only raises the request; the row changes when OnPurchasedPremium reaches UpdateAll.
    if (!survivorPassManager->PremiumPass()) buyPremiumPass->Raise();
}
