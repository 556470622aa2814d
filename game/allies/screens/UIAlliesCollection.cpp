#include "game/allies/screens/UIAlliesCollection.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIAllyCollection);
REGISTER(UIGroupCollectionAllies);
REGISTER(UIAlliesCollection);

static std::string WriteReward(const Reward& reward) {
    return GameBoxHelper::GetEmoji(reward.PaidIn()) + reward.GetAmountText();
}

// ---- a kind

void UIAllyCollection::Setup(int kind) {
    allyIndex = kind;
    contentUnlocked->SetSurface(std::string(EnumName(TheRoster().allies[kind]->Rarity)));
    claimText->SetText("+" + WriteReward(TheRoster().collection->defaultRewardForAlly));  // or it looks like a price
    claimButton->onClick.Register(this, &UIAllyCollection::OnClickClaim);
    button->onClick.Register(this, [this] { TheAllies().showAllyPopup->Raise({.AllyData = TheRoster().allies[std::size_t(allyIndex)]}); });
    UpdateVisual();
}

/// The ally wears the outfit of the highest tier that the player had.
void UIAllyCollection::UpdateVisual() {
    auto& kind = TheRoster().allies[allyIndex];
    auto tier = TheRoster().collection->GetHigherAllyTier(kind);
    contentUnlocked->GetObject().SetActive(tier.has_value());
    contentLocked->SetActive(!tier);
    const bool canClaim = tier && !TheRoster().collection->IsClaimedReward(allyIndex);
    claimButton->GetObject().SetActive(canClaim);
    if (!tier) return;
    nameText->SetText(canClaim ? " " : kind->Name);  // the claim button lies there, and would cover half of a long name
    tierText->SetText(std::to_string(*tier));
    AllyFaces::Show(*panelIcon, kind, *tier);
}

void UIAllyCollection::OnClickClaim() {
    TheRoster().collection->CollectAllyReward(allyIndex, GetObject().GetPosition());
    KV_AudioHelper::Play(SFX_Claim);
    UpdateVisual();
}

// ---- a rarity

void UIGroupCollectionAllies::OnFirstFrame() {
    completedBar->SetupOnClick([this] { OnClickCollectRarityReward(); });
    rarityTitle->SetText(GameBoxHelper::GetName(allyRarity));
    for (int kind : TheRoster().GetIndexsAlliesByRarity(allyRarity)) {
        cells.push_back(templateAllyCollection->Instantiate(contentAllies.Get()).Get<UIAllyCollection>());
        cells.back()->Setup(kind);
    }
    UpdateVisual();
}

void UIGroupCollectionAllies::UpdateVisual() {
    int reached = TheRoster().collection->GetRarityCurrentProgress(allyRarity), all = int(TheRoster().GetIndexsAlliesByRarity(allyRarity).size());
    bool canClaim = TheRoster().collection->CanCollectRarity(allyRarity);
    tierText->SetLocalized("ally.Tier"_text, TheRoster().collection->GetTierRarity(allyRarity));
    rewardTextAmount->SetText(WriteReward(TheRoster().collection->defaultRewardForRariry));
    rewardTextAmount->GetObject().SetActive(!canClaim);  // once it can be claimed, the button shows the reward
    progressText->SetText(fmt::format("{}/{}", reached, all));
    progressBar->SetFill(float(reached) / float(all));
    progress->SetActive(!canClaim);
    completedBar->SetActive(canClaim);
    completedBar->UpdateTitleText("+" + WriteReward(TheRoster().collection->defaultRewardForRariry));
    for (auto& cell : cells) cell->UpdateVisual();
}

void UIGroupCollectionAllies::OnClickCollectRarityReward() {
    TheRoster().collection->CollectRarityReward(allyRarity, completedBar->GetObject().GetPosition());
    KV_AudioHelper::Play(SFX_Claim);
    UpdateVisual();
}

// ---- the page

void UIAlliesCollection::OnFirstFrame() {
    if (alliesTab) alliesTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    openAlliesCollection->Register(this, &UIAlliesCollection::Open);
}

void UIAlliesCollection::OnOpen() {
    TheAllies().alliesSectionInputPaused->SetValue(true);
    scrollRect->ScrollToTop();
    for (auto* group : GetObject().GetAllInChildren<UIGroupCollectionAllies>()) group->UpdateVisual();
}
