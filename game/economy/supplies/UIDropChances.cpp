#include "game/economy/supplies/UIDropChances.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIDropChances);

void UIDropChances::OnStart() {
    previousRank->onClick.Register(this, [this] { Browse(-1); });
    nextRank->onClick.Register(this, [this] { Browse(1); });
    currentBank->SetupOnClick([this] { Browse(supplyDrop->Rank() - selectedRank); });
    for (int i = 0; i < int(rewards.size()); ++i) rewards[std::size_t(i)]->SetupOnClick([this, i] { Claim(i + 1); });
}

void UIDropChances::OnOpen() {
    if (IsOn(inTutorial)) return Close();
    UIGenericWindow::OnOpen();
    selectedRank = supplyDrop->Rank();
    currentBank->UpdateTitleText(rankLocalize.Get(selectedRank + 1));
    UpdateVisual();
}

void UIDropChances::Browse(int by) {
    selectedRank = std::clamp(selectedRank + by, 0, int(supplyDrop->Ranks.size()) - 1);
    UpdateVisual();
}

std::string UIDropChances::GetChanceText(float weight, float totalImprove) { return fmt::format("{:.2f}%", weight * 100 / (100 + std::max(0.f, totalImprove))); }

bool UIDropChances::HasReward(int rank) const {
    return (supplyDrop->Ranks[std::size_t(rank)].HasFirstAccuulation && supplyDrop->CanCollectAccumulationReward(rank, 1)) || supplyDrop->CanCollectAccumulationReward(rank, 2);
}

void UIDropChances::UpdateVisual() {
    rankText->SetLocalized(rankLocalize, selectedRank + 1);
    currentAccumulation->SetText(fmt::format("{}/{}", supplyDrop->AmountSuppliesOpened(), supplyDrop->Ranks[std::size_t(selectedRank)].PullsForRankUp));
    progressBar->SetFill(supplyDrop->GetRankProgress(selectedRank));
    ShowChances();
    ShowWays();
    ShowReward(1);
    ShowReward(2);
}

void UIDropChances::ShowChances() {
    const DropChance& weights = supplyDrop->GetDropChanceByRank(selectedRank);
    float improve = 0;
    for (auto& [_, points] : supplyDrop->GetImproveDrop().entries) improve += points;
    for (int i = 0; i < int(chances.size()); ++i) {
        float weight = weights.GetProbabilityValue(Rarity(i));
        chances[std::size_t(i)]->SetText(weight > 0 ? GetChanceText(weight, improve) : unlocksLocalize.Get(supplyDrop->GetRankUnlockRarity(Rarity(i))));
    }
}

void UIDropChances::ShowWays() {
    int last = int(supplyDrop->Ranks.size()) - 1;
    currentBank->SetActive(selectedRank != supplyDrop->Rank());
    previousRank->SetInteractable(selectedRank > 0);
    nextRank->SetInteractable(selectedRank < last);
    bool before = false, after = false;
    for (int i = 0; i <= last; ++i)
        if (i != selectedRank && HasReward(i)) (i < selectedRank ? before : after) = true;
    if (alertPrevious) alertPrevious->SetActive(before);
    if (alertNext) alertNext->SetActive(after);
}

void UIDropChances::ShowReward(int number) {
    const DropRank& rank = supplyDrop->Ranks[std::size_t(selectedRank)];
    const Reward& reward = number == 1 ? rank.FirstAccumulation : rank.SecondAccumulation;
    auto& button = *rewards[std::size_t(number - 1)];
    std::string what = reward.RewardType == RewardType::Currency ? GameBoxHelper::GetEmoji(reward.Currency) : "<sprite name=StoreSupplies>";
    button.SetActive(number == 2 || rank.HasFirstAccuulation);
    button.UpdateTitleText(fmt::format("{} {}", what, KV_KiloFormat::FormatNumberNoCase(reward.Amount)));
    button.UpdateLabelText(std::to_string(number == 1 ? rank.PullsForFirstAccuulation : rank.PullsForRankUp));
    bool canClaim = supplyDrop->CanCollectAccumulationReward(selectedRank, number);
    button.SetInteractable(canClaim);
    claimable[std::size_t(number - 1)]->SetActive(canClaim);
    claimed[std::size_t(number - 1)]->SetActive(!canClaim && supplyDrop->IsAccumulationReached(selectedRank, number));
}

void UIDropChances::Claim(int number) {
    supplyDrop->CollectAccumulationReward(selectedRank, number, rewards[std::size_t(number - 1)]->GetObject().GetPosition());
    UpdateVisual();
    if (number == 2) Close();  // the rank is done
}
