#include "game/allies/screens/UIAllyPopup.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/AllyFaces.h"
#include "game/allies/screens/RenderAlly.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/equipment/UIPopupProperties.h"
#include "game/hero/equipment/WeaponFigures.h"
#include "game/store/StoreBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/widgets/InterfaceParts.h"

REGISTER(UIAllyPopup);

void UIAllyPopup::OnFirstFrame() {
    stage = templateStage->Instantiate().Get<UIRenderZone>();
    if (alliesTab) alliesTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    buttonUpgrade->SetupOnClick([this] { OnClickUpgrade(); });
    buttonDiscard->SetupOnClick([this] { OnClickDiscard(); });
    for (std::size_t i = 0; i < propertyButtons.size(); ++i) propertyButtons[i]->onClick.Register(this, [this, i] { uIPopupProperties->Show(properties[i]); });
    TheAllies().showAllyPopup->Register(this, &UIAllyPopup::Show);
    TheAllies().onCancelDiscardAllies->Register(this, &UIAllyPopup::OnCancelDiscardAllies);
    TheRoster().OnDiscardAllies.Register(this, &UIAllyPopup::OnDiscardAlly);
    TheRoster().OnRecruit.Register(this, [this] { if (IsOpen()) UpdateVisual(); });  // the new ally may be the one that was missing for a merge
}

void UIAllyPopup::Show(const UIPopupAllyData& request) {
    data = request;
    choices->SetActive(bool(data.AllySave));
    foundText->GetObject().SetActive(!data.AllySave);
    if (data.AllySave) data.AllyData = TheRoster().GetAllyData(*data.AllySave);
    else ShowWhereFound();
    Open();
    ShowKind();
    UpdateVisual();
}

/// For a kind instead of an owned ally: says where it is found, and shows it at the highest tier that the player had.
void UIAllyPopup::ShowWhereFound() {
    const ::AllyData& kind = *data.AllyData;
    data.AllySave = std::make_shared<::AllySave>();
    data.AllySave->IndexAlly = TheRoster().GetIndexAlly(data.AllyData);
    data.AllySave->Tier = TheRoster().collection->GetHigherAllyTier(data.AllyData).value_or(1);
    foundText->SetLocalized(LOC_Found, TheRoster().GetRankUnlockRarity(kind.Rarity));
}

void UIAllyPopup::ShowKind() {
    const ::AllyData& kind = *data.AllyData;
    allyNameText->SetText(kind.Name);
    rarity->Setup(AsRarity(kind.Rarity));
    typeText->SetText(GameBoxHelper::GetName(kind.Type));
    typeIcon->SetIcon(kind.Type == AllyType::Melee ? "crossed-swords" : "target-arrows");
    weaponNameText->SetText(kind.Weapon->Name.Get());
    weaponIcon->SetSprite(kind.Weapon->Icon);
    stage->Activate(UIRenderObjectData{.Template = &kind.GetRender(), .CameraHeight = 1.2f, .CameraDistance = -4.8f, .TryToUnscaledAnimator = true});
}

void UIAllyPopup::UpdateVisual() {
    const ::AllySave& ally = *data.AllySave;
    tierText->SetLocalized("ally.Tier"_text, ally.Tier);
    dpsText->SetText(KV_KiloFormat::FormatNumber(TheRoster().GetAllyDPS(ally)));
    weaponHitDamageText->SetText(KV_KiloFormat::FormatNumber(double(TheRoster().allyDamageCalculation->GetAllyDamageOnHit(ally))));
    WeaponFigures::ShowTimeAndReach(*atkSpeedText, *weaponRangeText, TheRoster().allyDamageCalculation->GetStrength(ally));
    buttonUpgrade->SetButtonColor(TheRoster().CanMergeAlly(data.AllySave) ? KV_SkeletalButton::ButtonColor::Orange : KV_SkeletalButton::ButtonColor::Grey);
    if (auto* shown = FindOnStage()) shown->ShowTier(ally.Tier);
    ShowLooks();
    ConfigureProperties();
}

/// Shows all looks of the ally, and marks the present one and those to come.
void UIAllyPopup::ShowLooks() {
    static constexpr std::array firstTiers{1, 2, 4, 7};
    for (std::size_t i = 0; i < looks.size(); ++i) {
        AllyFaces::Show(*looks[i]->FindDescendant("Face")->Get<Picture>(), data.AllyData, firstTiers[i]);
        looks[i]->Get<Element>()->SetSurface(std::string(EnumName(data.AllyData->Rarity)));
        looks[i]->FindDescendant("Ring")->SetActive(int(i) == LookOfTier(data.AllySave->Tier));
        looks[i]->FindDescendant("Later")->SetActive(data.AllySave->Tier < firstTiers[i]);
    }
}

void UIAllyPopup::ConfigureProperties() {
    properties = weaponFeatures->GetProperties(*data.AllyData->Weapon, TheRoster().allyDamageCalculation->GetStrength(*data.AllySave));
    for (std::size_t i = 0; i < propertyButtons.size(); ++i) {
        propertyButtons[i]->GetObject().SetActive(i < properties.size());
        if (i < properties.size()) propertyButtons[i]->GetInChildren<Picture>(true)->SetIcon(properties[i].Icon);
    }
}

RenderAlly* UIAllyPopup::FindOnStage() const { return stage->root->GetInChildren<RenderAlly>(); }

/// Merges the ally. From then on the popup is about the one that stayed, which may be the other one.
void UIAllyPopup::OnClickUpgrade() {
    if (!TheRoster().CanMergeAlly(data.AllySave)) {
        UIWarnings::ShowWarn(LOC_NoMerges.Get());
        if (!TheStore().storeTab->IsLocked()) TheAllies().offerCloneAlly->Raise(data.AllySave);
        return;
    }
    if (auto kept = TheRoster().MergeAlly(data.AllySave)) data.AllySave = kept;
    data.TargetAnimation = nullptr;
    UpdateVisual();
    if (auto* shown = FindOnStage()) shown->MergeEffect();
}

void UIAllyPopup::OnClickDiscard() {
    if (Contains(TheRoster().AlliesSlot(), data.AllySave)) return UIWarnings::ShowWarn(LOC_CantDiscard.Get());
    TheRoster().ResetDiscard();
    TheRoster().DiscardAlly(data.AllySave);
    isDiscarding = true;
    TheAllies().openPopupDiscard->Raise();
}

void UIAllyPopup::OnDiscardAlly() {
    if (!std::exchange(isDiscarding, false)) return;
    data.TargetAnimation = nullptr;
    Close();
}

void UIAllyPopup::OnCancelDiscardAllies() {
    if (std::exchange(isDiscarding, false)) TheRoster().CancelDiscardAlly(data.AllySave);
}

void UIAllyPopup::OnOpen() {
    if (allyImageAnimation) allyImageAnimation->SetActive(false);
    needUnpauseInputAllies = !TheAllies().alliesSectionInputPaused->GetValue();
    TheAllies().alliesSectionInputPaused->SetValue(true);
}

void UIAllyPopup::OnClose() {
    uIPopupProperties->Hide();
    if (std::exchange(needUnpauseInputAllies, false)) TheAllies().alliesSectionInputPaused->SetValue(false);
    DoAllyAnimation();
}

void UIAllyPopup::DoAllyAnimation() {
    if (!data.TargetAnimation || !allyImageAnimation) return EndRender();
    SceneObject& flying = *allyImageAnimation;
    Tween::KillAll(&flying);
    if (auto* shown = FindOnStage()) shown->SetDragging();
    flying.SetActive(true);
    flying.SetPosition(allyImage->GetPosition());
    flying.SetLocalScale(Vector3(1));
    Tween::Scale(flying, 0.3f, 0.2f, Clock::Real).SetEase(Ease::Linear);
    Tween::Move(flying, data.TargetAnimation->GetPosition(), 0.3f, Clock::Real).OnComplete(this, [this] {
        allyImageAnimation->SetActive(false);
        if (data.TargetUtilityAnimation) data.TargetUtilityAnimation->Punch();
        EndRender();
    });
}

void UIAllyPopup::EndRender() {
    if (!IsOpen()) stage->Deactivate();
    if (auto onClose = std::exchange(data.OnClose, {})) onClose();
}
