/*
 * Draws the extra reward's row from the manager's level, points and last extra reward collected.
 * It keeps no state of its own, so each event and each claim simply redraws it.
 */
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

/// Shows the level that pays the next extra reward, and how near it is. It may be far ahead, since each level pays once, whatever the season.
void UISurvivorPassExtra::Redraw() {
    auto& pass = *survivorPassManager;
    // With 30 levels and nothing collected this is 31; after the reward of level 34 it is 35.
    int next = std::max(pass.MaxLevel(), pass.LastExtraRewardCollected()) + 1;
    float share = pass.Points() / float(pass.PassPointsPerLevel());
    // Full when a reward waits, partly filled only on the level just before the next one, else
    // empty. For next 35, level 34 with 25 of 100 points gives 0.25, level 20 gives 0.
    progressBar->SetFill(pass.CanCollectExtraReward() ? 1 : pass.Level() + 1 == next ? share : 0);
    nextLevel->SetText(std::to_string(next));
    about->SetLocalized("pass.Extra"_text, next);
    claimButton->SetActive(pass.CanCollectExtraReward());
}

void UISurvivorPassExtra::CollectExtraReward() {
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.04f), 0.3f, Clock::Real);
    survivorPassManager->CollectExtraReward(icon->GetObject().GetPosition());
    Redraw();
}
