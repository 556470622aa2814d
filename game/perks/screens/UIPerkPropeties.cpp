#include "game/perks/screens/UIPerkPropeties.h"
#include "engine/ui/Label.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPerkPropeties);

void UIPerkPropeties::OnFirstFrame() {
    upgrade->SetupOnClick([this] { OnClickUpgrade(); });
    equip->SetupOnClick([this] { OnClickEquip(); });
    cancelButton->SetupOnClick([this] { SetChoosing(false); });
    ThePerks().OnUpgradePerk.Register(this, &UIPerkPropeties::UpdateInfo);
    for (auto& slot : ThePerks().perkSlots) {
        slot->OnClickInfo.Register(this, [this](const Ref<PerkSlotSO>& clicked, const Ref<UIPerkInfo>&) { OnClickSlot(clicked); });
        slot->OnEquip.Register(this, &UIPerkPropeties::UpdateInfo);
    }
}

void UIPerkPropeties::Setup(const Ref<PerkSO>& to) {
    perk = to;
    uiPerk->Setup(perk, {});
    SetChoosing(false);
    UpdateInfo();
    Open();
}

void UIPerkPropeties::UpdateInfo() {
    if (!perk) return;
    using Colour = KV_SkeletalButton::ButtonColor;
    nameText->SetText(perk->perkName.Get());
    descriptionText->SetText(perk->PerkDescription());
    upgradeValue->SetText(perk->GetValueText(perk->GetNextValue()));
    duration->SetText(perk->perkDurationType == PerkDurationType::Seconds ? LOC_Sec.Get(perk->duration) : LOC_Instant.Get());
    cooldown->SetText(LOC_Sec.Get(perk->Cooldown()));
    auto status = perk->GetUpgradeStatus();
    bool isHighest = status == PerkSO::PerkUpgradeStatus::MaxLevelReached;
    upgrade->SetButtonColor(status == PerkSO::PerkUpgradeStatus::CanUpgrade ? Colour::Green : Colour::Grey);
    std::string price = isHighest ? "" : "  " + GameBoxHelper::GetEmoji(Currency::Material) + KV_KiloFormat::FormatPrice(perk->MaterialsToUpgrade());
    upgrade->UpdateTitleText(perk->GetCardsText() + price);
    equip->UpdateTitleText((perk->Equipped() ? LOC_Unequip : LOC_Equip).Get());
    equip->SetButtonColor(perk->Equipped() ? Colour::Grey : Colour::Orange);
    uiPerk->UpdateInfo();
}

void UIPerkPropeties::OnClickUpgrade() {
    using enum PerkSO::PerkUpgradeStatus;
    switch (perk->GetUpgradeStatus()) {
        case NotEnoughDuplicates: return UIWarnings::ShowWarn(LOC_NotEnoughDuplicates.Get());
        case NotEnoughMaterials: return UIWarnings::ShowWarn(LOC_NotEnoughMaterials.Get());
        case NotEnoughDuplicatesNorMaterials: return UIWarnings::ShowWarn(LOC_NotEnoughDuplicatesMaterials.Get());
        case CanUpgrade: return ThePerks().StartUpgrade(perk);
        case MaxLevelReached: return UIWarnings::ShowWarn(LOC_LevelMaxReach.Get());
    }
}

void UIPerkPropeties::OnClickEquip() {
    if (!perk->Equipped()) return SetChoosing(true);
    for (auto& slot : ThePerks().perkSlots) if (slot->EquippedPerk() == perk) slot->Unequip();
    UpdateInfo();
}

void UIPerkPropeties::SetChoosing(bool to) {
    ThePerks().SetEquipMode(to);
    mainPerkInfo->SetActive(!to);
    panelEquip->SetActive(to);
    cancelButton->SetActive(to);
}

void UIPerkPropeties::OnClickSlot(const Ref<PerkSlotSO>& slot) {
    if (!IsOpen()) {
        if (slot->IsOccupied()) Setup(slot->EquippedPerk());
        return;
    }
    if (ThePerks().EquipMode() && slot->EquippedPerk() != perk && onChoose) onChoose(perk, slot);
}

void UIPerkPropeties::OnClose() {
    SetChoosing(false);
    perk = nullptr;
}
