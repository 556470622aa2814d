#include "game/progression/resilience/UIResilience.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/progression/resilience/ResilienceSteps.h"
#include "game/progression/types.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIResilienceReward);
REGISTER(UIResilience);

// ---- a gift

void UIResilienceReward::Setup(int shown) {
    auto& steps = resilienceRewardsManager->CurrentSteps().steps;
    if (shown > int(steps.size())) return;
    stepLevel = shown;
    step = steps[shown - 1];
    rewardAmount->SetText(step->reward.GetAmountText());
    if (step->icon) iconReward->SetSprite(step->icon);
    else iconReward->SetIcon(step->reward.GetIcon());
    claimButton->SetupOnClick([this] { resilienceRewardsManager->ClaimRewardStep(iconReward->GetObject().GetPosition(), stepLevel); });
    Redraw();
}

RR_StepState UIResilienceReward::GetState() const {
    int current = resilienceRewardsManager->StepLevel();
    if (stepLevel != current) return stepLevel < current ? RR_StepState::Claimed : RR_StepState::Idle;
    return resilienceRewardsManager->Claiming() ? RR_StepState::Unlocking : RR_StepState::Ready;
}

void UIResilienceReward::Redraw() {
    RR_StepState state = GetState();
    bool isReady = state == RR_StepState::Ready;
    claimButton->SetActive(isReady);
    check->SetActive(state == RR_StepState::Claimed);
    bar->SetActive(!isReady && state != RR_StepState::Claimed);
    panel->SetSurface(isReady ? panelReady : state == RR_StepState::Claimed ? panelClaimed : panelNormal);
    barFill->SetFill(0);
    timeText->SetText(GameBoxHelper::SimpleTimeText(step->unlockTimer));
    if (state == RR_StepState::Unlocking) ShowProgress();
}

void UIResilienceReward::OnFrame() {
    if (step && GetState() == RR_StepState::Unlocking && cont.IsDue()) ShowProgress();
}

void UIResilienceReward::ShowProgress() {
    cont.Restart();
    TimeSpan left = std::max(resilienceRewardsManager->TimeLeftStep(), TimeSpan());
    timeText->SetText(Utility::ShortTime(left.TotalSeconds()));
    barFill->SetFill(1 - float(left.TotalSeconds()) / step->unlockTimer.GetTotalSeconds());
}

// ---- the window

void UIResilience::OnStart() {
    for (auto* event : {&resilienceRewardsManager->OnStartClaim, &resilienceRewardsManager->OnEndClaim}) event->Register(this, &UIResilience::Redraw);
    resilienceRewardsManager->OnResilienceLevelUpgrade.Register(this, &UIResilience::Build);
    resilienceRewardsManager->OnInitialize.Register(this, &UIResilience::Build);
    Build();
}

void UIResilience::Build() {
    resilienceRewardPanel->GetObject().SetActive(resilienceRewardsManager->Initialized());  // before that, no gift is unlocking
    if (!resilienceRewardsManager->Initialized()) return levelText->SetLocalized("gate.Level"_text, resilienceRewardsManager->levelUnlock.GetValue());
    for (auto& card : cards) Destroy(card->GetObject());
    cards.clear();
    levelText->SetLocalized("resilience.Round"_text, resilienceRewardsManager->Level());
    for (auto& step : resilienceRewardsManager->CurrentSteps().steps)
        cards.push_back((step->ownCard ? *step->ownCard : *templateReward).Instantiate(contentRewards.Get()).Get<UIResilienceReward>());
    Redraw();
}

void UIResilience::Redraw() {
    for (std::size_t i = 0; i < cards.size(); ++i) cards[i]->Setup(int(i) + 1);
    if (!cards.empty()) resilienceRewardPanel->Setup(resilienceRewardsManager->StepLevel());
}

void UIResilience::OnOpen() {
    Redraw();
    UIGenericWindow::OnOpen();
}

/// Removes the red dot of a new level, which the player has now seen. A gift that is ready keeps its own.
void UIResilience::OnClose() {
    KV_AlertManager::RemoveAlert("Main/ResilienceReward");
    UIGenericWindow::OnClose();
}
