#include "game/ads/rewards/UIRewardLabel.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(UIRewardLabel);

void UIRewardLabel::OnFirstFrame() {
    if (manual) Configure();
}

void UIRewardLabel::SetRewardRequest(RewardRequest to) {
    if (isConfigured && to == reward) return;
    RewardManager::RemoveCallbackRV(reward, this, &UIRewardLabel::UpdateLabel);
    reward = to;
    Configure();
}

void UIRewardLabel::Configure() {
    RewardManager::AddCallbackRV(reward, this, &UIRewardLabel::UpdateLabel);
    if (auto gate = RewardManager::Instance(); gate && !std::exchange(isConfigured, true)) gate->OnRecharged.Register(this, &UIRewardLabel::UpdateLabel);
    UpdateLabel();
}

void UIRewardLabel::UpdateLabel() {
    int limit = RewardManager::GetMaxRV(reward);
    labelText->SetText(limit <= 0 ? noLimitText.Get() : FillText(limitText, std::max(limit - RewardManager::GetUsedRVs(reward), 0), limit));
}

void UIRewardLabel::SetIsGray(bool to) {
    if (panel) panel->SetGrey(to);
}
void UIRewardLabel::Punch() {
    if (utility) utility->Punch();
}
