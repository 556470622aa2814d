/*
 * Lets the player page through the ranks of a ladder and collect their rewards. selectedRank,
 * which counts from 0, is what the drawing goes by: opening sets it to the player's own rank,
 * Browse moves it, and both then redraw the window through UpdateVisual. Rewards are numbered 1
 * and 2 here and in calls to the ladder, but stand at 0 and 1 in the lists of buttons and marks.
 */
#include "game/economy/supplies/UIDropChances.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIDropChances);

void UIDropChances::OnStart() {
    previousRank->onClick.Register(this, [this] { Browse(-1); });
    nextRank->onClick.Register(this, [this] { Browse(1); });
    // The difference leads straight home: with rank 5 of his own and rank 2 selected, it browses
    // by 3.
    currentBank->SetupOnClick([this] { Browse(Ladder().Rank() - selectedRank); });
    for (int i = 0; i < int(rewards.size()); ++i) {
        rewards[i]->SetupOnClick([this, i] { Claim(i + 1); });
        rewards[i]->Get<Button>()->onClickDisabled.Register(this, [this, i] { TellWhatIsLeft(i + 1); });
    }
}

void UIDropChances::OnOpen() {
    if (TheBattle().inTutorial->GetValue()) return Close();
    UIGenericWindow::OnOpen();
    selectedRank = Ladder().Rank();
    // Set just on opening, since browsing doesn't change the player's own rank.
    currentBank->UpdateTitleText(rankLocalize.Get(selectedRank + 1));
    UpdateVisual();
}

void UIDropChances::Browse(int by) {
    selectedRank = std::clamp(selectedRank + by, 0, Ladder().Count() - 1);
    UpdateVisual();
}

std::string UIDropChances::GetChanceText(float weight, float totalImprove) {
    // The base weights count as 100 in total. A weight of 30 that includes 20 bonus points, the
    // only ones given, makes 30 * 100 / 120, shown as 25.00%. A negative total of bonuses counts
    // as 0.
    return fmt::format("{:.2f}%", weight * 100 / (100 + std::max(0.f, totalImprove)));
}

bool UIDropChances::HasReward(int rank) const {
    // The first reward counts just in ranks that have one, while the second is asked about in any
    // rank.
    return (Ladder().At(rank).HasFirstAccuulation && Ladder().CanCollect({rank, 1})) || Ladder().CanCollect({rank, 2});
}

void UIDropChances::UpdateVisual() {
    rankText->SetLocalized(rankLocalize, selectedRank + 1);
    currentAccumulation->SetText(std::to_string(Ladder().Pulls()));  // the rewards below show how many each needs
    progressBar->SetFill(Ladder().Progress(selectedRank));
    ShowChances();
    ShowWays();
    ShowReward(1);
    ShowReward(2);
}

void UIDropChances::ShowChances() {
    const DropChance& weights = Ladder().ChanceOf(selectedRank);
    DropChance::Improves improves = supplyDrop->GetImproveAt(selectedRank);
    float improve = 0;
    for (auto& [_, points] : improves.entries) improve += points;
    for (int i = 0; i < int(chances.size()); ++i) {
        float weight = weights.GetProbabilityValue(Rarity(i)) + improves.Get(Rarity(i));  // the same sum as in DropChance::Drop
        // A rarity that can't drop at this rank shows the rank that unlocks it instead of 0.00%.
        // Ranks count from 0, hence the 1 added for the player.
        chances[i]->SetText(weight > 0 ? GetChanceText(weight, improve) : unlocksLocalize.Get(Ladder().FirstWith(Rarity(i)) + 1));
    }
}

void UIDropChances::ShowWays() {
    int last = Ladder().Count() - 1;
    currentBank->SetActive(selectedRank != Ladder().Rank());
    previousRank->SetInteractable(selectedRank > 0);
    nextRank->SetInteractable(selectedRank < last);
    // The selected rank is left out below, because its own rewards are in view already.
    bool before = false, after = false;
    for (int i = 0; i <= last; ++i)
        if (i != selectedRank && HasReward(i)) (i < selectedRank ? before : after) = true;
    if (alertPrevious) alertPrevious->SetActive(before);
    if (alertNext) alertNext->SetActive(after);
}

std::string UIDropChances::GetRewardText(const Reward& reward) {
    return GameBoxHelper::CreateEmoji(reward.GetIcon(), true) + reward.GetAmountText();
}

static int PullsFor(const DropRank& rank, int number) { return number == 1 ? rank.PullsForFirstAccuulation : rank.PullsForRankUp; }

void UIDropChances::ShowReward(int number) {
    const DropRank& rank = Ladder().At(selectedRank);
    auto& button = *rewards[number - 1];
    button.GetObject().GetParent()->SetActive(number == 2 || rank.HasFirstAccuulation);  // with the button's marks
    button.UpdateTitleText(GetRewardText(Ladder().GetReward({selectedRank, number})));
    int needed = PullsFor(rank, number);
    // With 12 pulls of 30 this reads 12/30. A reward that has been reached reads 30/30 whatever
    // the current number of pulls is, and more pulls than needed never show as 31/30.
    button.UpdateLabelText(fmt::format("{}/{}", std::min(Ladder().IsReached({selectedRank, number}) ? needed : Ladder().Pulls(), needed), needed));
    bool canClaim = Ladder().CanCollect({selectedRank, number});
    button.SetInteractable(canClaim);
    claimable[number - 1]->SetActive(canClaim);
    // Reached but no longer collectable means that the player has had it.
    claimed[number - 1]->SetActive(!canClaim && Ladder().IsReached({selectedRank, number}));
}

void UIDropChances::Claim(int number) {
    // Checked before collecting, so that a reward without room stays where it is and can be
    // claimed later.
    if (!supplyDrop->HasRoomFor(Ladder().GetReward({selectedRank, number}))) return UIWarnings::ShowWarn(noSpace.Get());
    supplyDrop->CollectAccumulationReward(selectedRank, number, rewards[number - 1]->GetObject().GetPosition());
    UpdateVisual();
    if (number == 2) Close();  // the second reward ends the rank
}

void UIDropChances::TellWhatIsLeft(int number) const {
    // With 12 pulls of 30 the warning names 18. If the pulls suffice, there is nothing to tell.
    int left = PullsFor(Ladder().At(selectedRank), number) - Ladder().Pulls();
    if (left > 0) UIWarnings::ShowWarn("supply.StillToOpen"_text.Get(left));
}
