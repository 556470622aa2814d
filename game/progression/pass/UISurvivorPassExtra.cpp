#include "game/progression/pass/UISurvivorPassExtra.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/economy/Reward.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UISurvivorPassExtra);

void UISurvivorPassExtra::OnCreate() {
    auto& pass = *survivorPassManager;
    icon->SetIcon(pass.GetExtraReward().GetIcon());
    amount->SetText(pass.GetExtraReward().GetAmountText());
    claimButton->SetupOnClick([this] { CollectExtraReward(); });
    for (auto* event : {&pass.OnNewDay, &pass.OnNewSeason, &pass.OnLevelUpgrade, &pass.OnEarnPoints}) event->Register(this, &UISurvivorPassExtra::Redraw);
    Redraw();
}

/// Shows the level whose extra reward was claimed last, until the next one is claimed.
void UISurvivorPassExtra::Redraw() {
    auto& pass = *survivorPassManager;
    float share = pass.Points() / float(pass.PassPointsPerLevel());
    progressBar->SetFill(pass.Level() < pass.MaxLevel() ? 0 : pass.CanCollectExtraReward() ? 1 : share);
    currentLevel->SetText(std::to_string(std::max(pass.MaxLevel() + 1, pass.LastExtraRewardCollected())));
    claimButton->SetActive(pass.CanCollectExtraReward());
}

void UISurvivorPassExtra::CollectExtraReward() {
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.04f), 0.3f, Clock::Real);
    survivorPassManager->CollectExtraReward(icon->GetObject().GetPosition());
    Redraw();
}
