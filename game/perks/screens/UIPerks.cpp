#include "game/perks/screens/UIPerks.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/RestartLater.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/perks/screens/UIGroupPerks.h"
#include "game/perks/screens/UIPerkPropeties.h"
#include "game/perks/screens/UIPerksEquip.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPerks);

void UIPerks::OnTabStart() {
    ThePerks().Initialize();
    for (auto& group : groupPerks) group->Setup([this](const Ref<PerkSO>& perk) { OnClickPerk(perk); });
    for (auto* change : {&ThePerks().OnAddCardsPerk, &ThePerks().OnUpgradePerk}) change->Register(this, &UIPerks::Refresh);
    ThePerks().OnRankUp.Register(this, &UIPerks::Refresh);
    GameBoxHelper::GetCurrency(Currency::Material)->AmountChangedEvent.Register(this, &UIPerks::Refresh);
    for (auto& slot : ThePerks().perkSlots) {
        slot->OnClickInfo.Register(this, [this](const Ref<PerkSlotSO>& clicked, const Ref<UIPerkInfo>&) { OnClickInfo(clicked); });
        for (auto* change : {&slot->OnEquip, &slot->OnUnequip}) change->Register(this, &UIPerks::Refresh);
    }
    uIPerkPropeties->onChoose = uIPerksEquip->onChoose = [this](const Ref<PerkSO>& perk, const Ref<PerkSlotSO>& slot) { AskToEquip(perk, slot); };
    upgradeAllButton->SetupOnClick([this] { UpgradeAll(); });
}

void UIPerks::Refresh() {
    using Colour = KV_SkeletalButton::ButtonColor;
    for (auto& group : groupPerks) group->Refresh();
    bool canUpgrade = ThePerks().CanUpgradeAny();
    upgradeAllButton->SetButtonColor(canUpgrade ? Colour::Green : Colour::Grey);
    alertUpgradeAll->SetActive(canUpgrade);
}

void UIPerks::OnClose() {
    if (uIPerkPropeties->IsOpen()) uIPerkPropeties->Close();
    if (uIPerksEquip->IsOpen()) uIPerksEquip->Close();
    for (auto* gift : {"Hero/Perks/Crate", "Hero/Perks/Daily"}) KV_AlertManager::See(gift);
    KV_AlertManager::RemoveAlert("Hero/Perks");  // dots of new perks stay, since the player may not have scrolled to them
}

void UIPerks::UpgradeAll() {
    if (ThePerks().CanUpgradeAny()) {
        KV_AudioHelper::Play(upgradeAllSFX);
        return ThePerks().StartUpgrade();
    }
    KV_AudioHelper::Play(notEnoughSFX);
    UIWarnings::ShowWarn((ThePerks().CanUpgradeAnyByCard() ? LOC_NotEnoughMaterials : LOC_NotEnoughDuplicates).Get());
}

void UIPerks::OnClickPerk(const Ref<PerkSO>& perk) {
    if (!perk->Unlocked()) return UIWarnings::ShowWarn(perkLocked.Get());
    KV_AlertManager::RemoveAlert(PerksManagerSO::GetAlert(*perk));
    uIPerkPropeties->Setup(perk);
}

void UIPerks::OnClickInfo(const Ref<PerkSlotSO>& slot) {
    if (!slot->IsOccupied() && !ThePerks().EquipMode()) uIPerksEquip->Setup(slot);
}

void UIPerks::AskToEquip(const Ref<PerkSO>& perk, const Ref<PerkSlotSO>& slot) {
    TheInterface().openConfirm->Raise({.Title = LOC_ConfirmTitle.Get(perk->perkName.Get(), TheRun().Level()),
                                       .Description = LOC_ConfirmDescription.Get(),
                                       .PositiveButton = LOC_ConfirmPositiveButton.Get(),
                                       .NegativeButton = LOC_ConfirmNegativeButton.Get(),
                                       .PositiveAction = [self = Ref(this), perk, slot] { if (self) self->Equip(perk, slot); },
                                       .NegativeAction = [self = Ref(this)] { if (self) self->CancelEquip(); }});
}

void UIPerks::CancelEquip() {
    uIPerkPropeties->SetChoosing(false);
    if (uIPerksEquip->IsOpen()) uIPerksEquip->Close();
}

void UIPerks::Equip(const Ref<PerkSO>& perk, const Ref<PerkSlotSO>& slot) {
    KV_AudioHelper::Play(equipSound);
    slot->Equip(perk);
    RestartLevelLater();
    if (uIPerkPropeties->IsOpen()) uIPerkPropeties->Close();
    if (uIPerksEquip->IsOpen()) uIPerksEquip->Close();
}
