#include "game/hero/training/UINodePanel.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/economy/Spend.h"
#include "game/hero/training/HeroAssets.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/TreeTrainingTimeReduction.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UINodePanel);

void UINodePanel::OnFirstFrame() {
    for (auto currency : {Currency::Food, Currency::Ingot}) GameBoxHelper::GetCurrency(currency)->AmountChangedEvent.Register(this, &UINodePanel::UpdateData);
    freeCompleteTraining->Register(this, [this] {
        if (tree) {
            tree->Data->Purchases.LetEndFree(nodeID);
            UpdateData();
        }
    });
    trainButton->SetupOnClick([this] { Train(); });
    removeCompleteButton->SetupOnClick([this] { Complete(); });
}

std::shared_ptr<HeroNodeTraining> UINodePanel::GetTraining() const {
    return tree && tree->Data->Purchases.IsTraining(nodeID) ? tree->Data->Purchases.Find(nodeID) : nullptr;
}

void UINodePanel::Select(const Ref<HeroTree>& of, const std::string& node) {
    tree = of;
    nodeID = node;
    wasTraining = bool(GetTraining());
    // A video may end after the page has closed, or over another node.
    removeRVButton->Setup([self = Ref(this), of, node, minutes = timeReduction->AmountReduction, sound = SFX_RemoveMinutes] {
        bool isShorter = of->Data->Purchases.OnPurchaseRemoveMinutes(node, minutes);
        if (isShorter) KV_AudioHelper::Play(sound);
        if (self) self->UpdateData();  // the next tap must not pay for a reduction too many
        return isShorter;
    });
    UpdateData();
}

void UINodePanel::UpdateData() {
    if (!tree) return;
    const HeroTreeData& data = *tree->Data;
    const HeroTreeNode& node = data.Infos.Find(nodeID)->NodeTree;
    SkillState state = data.GetStateSkill(nodeID);
    panel->SetSurface(looks.Get(*tree, nodeID));
    icon->SetSprite(heroAssets->PassiveSkillIcons.Get(node.PassiveSkill.Type).GetStateIcon(state));
    icon->Get<Element>()->SetAlpha(state == SkillState::Locked ? 0.4f : 1);
    nameText->SetText(tree->GetSkillName(nodeID));
    descriptionText->SetText(tree->GetSkillDescription(nodeID, true));
    trainedAmountText->SetText(fmt::format("{}/{}", data.Purchases.GetAmountTrained(nodeID), node.TrainingsRequired));
    completed->SetActive(state == SkillState::Maxed);
    duration->SetActive(state != SkillState::Maxed);
    UpdateButtons();
    UpdateTime();
}

void UINodePanel::UpdateButtons() {
    using Colour = KV_SkeletalButton::ButtonColor;
    const HeroTreeData& data = *tree->Data;
    auto training = GetTraining();
    int price = data.GetFoodCost(nodeID);
    bool canPay = CanPay(Currency::Food, price);
    trainButton->SetActive(!training && !data.IsMaxedSkill(nodeID));
    trainButton->ShowPrice({.Currency = Currency::Food, .Value = price});
    trainButton->SetButtonColor(canPay && data.Purchases.CanTrain(nodeID) ? Colour::Orange : Colour::Grey);
    removeRVButton->GetObject().SetActive(bool(training));
    removeCompleteButton->SetActive(bool(training));
    if (std::exchange(wasTraining, bool(training)) != wasTraining) Rest();
    if (!training) return;
    removeRVButton->SetUseful(!training->InCooldown());
    int most = HeroNodeTraining::mostReductions;
    removeLabel->SetText(LOC_RemoveMinutes.Get(timeReduction->AmountReduction, most - training->RVUsed, most));
}

/// Takes no taps for a moment after the buttons have changed: the player may have meant the one that was there before.
void UINodePanel::Rest() {
    buttons->SetBlocksPointer(false);
    resting.Kill();
    resting = After(this, 0.8f, Clock::Real, [this] { buttons->SetBlocksPointer(true); });
}

void UINodePanel::UpdateTime() {
    if (!tree) return;
    auto training = GetTraining();
    float whole = tree->Data->GetTrainingTime(nodeID), left = training ? training->RemainingTrainingTime() : whole;
    durationText->SetText(training ? Utility::ShortTime(left * 60) : LOC_Duration.Get(GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(whole))));
    timeBar->SetFill(training && whole > 0 ? 1 - left / whole : 0);
    if (!training || !training->EndsFree) return removeCompleteButton->ShowPrice(timeReduction->GetPurchaseToComplete(left));
    removeCompleteButton->UpdateTitleText(freeLocalize.Get());
    removeCompleteButton->SetButtonColor(KV_SkeletalButton::ButtonColor::Blue);
}

/// Begins the training, or tells the player why he can't.
void UINodePanel::Train() {
    HeroTreeData& data = *tree->Data;
    if (data.IsLockedSkill(nodeID)) return UIWarnings::ShowWarn(LOC_TrainFirst.Get());
    Purchase price{.Currency = Currency::Food, .Value = data.GetFoodCost(nodeID)};
    if (data.Purchases.IsAnyTraining().empty() && !price.CanBuy()) return price.Refuse();
    data.Purchases.Purchase(nodeID);
}

void UINodePanel::Complete() {
    auto training = GetTraining();
    if (!training) return;
    auto finish = [this] {
        tree->Data->Purchases.OnPurchaseComplete(nodeID);
        KV_AudioHelper::Play(SFX_CompleteInstantly);
    };
    if (training->EndsFree) return finish();
    timeReduction->GetPurchaseToComplete(training->RemainingTrainingTime()).Buy(finish, "use", "popup_training_tree", "");
}
