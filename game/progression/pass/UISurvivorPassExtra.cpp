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

/// Shows the level whose extra reward was claimed last, until the next one is claimed. The text says which level pays the next one: that may
/// be far ahead, since each level pays once, whatever the season.
void UISurvivorPassExtra::Redraw() {
    auto& pass = *survivorPassManager;
    float share = pass.Points() / float(pass.PassPointsPerLevel());
    progressBar->SetFill(pass.Level() < pass.MaxLevel() ? 0 : pass.CanCollectExtraReward() ? 1 : share);
    currentLevel->SetText(std::to_string(std::max(pass.MaxLevel() + 1, pass.LastExtraRewardCollected())));
    about->SetLocalized("pass.Extra"_text, std::max(pass.MaxLevel(), pass.LastExtraRewardCollected()) + 1);
    claimButton->SetActive(pass.CanCollectExtraReward());
}

void UISurvivorPassExtra::CollectExtraReward() {
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.04f), 0.3f, Clock::Real);
    survivorPassManager->CollectExtraReward(icon->GetObject().GetPosition());
    Redraw();
}
