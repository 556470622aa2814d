#include "game/perks/screens/UIPerkEquipment.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include "game/ui/widgets/GrowthFlash.h"

REGISTER(UIPerkEquipment);

void UIPerkEquipment::OnFirstFrame() {
    button->onClick.Register(this, [this] { if (perk && onClickPerk) onClickPerk(perk); });
}

void UIPerkEquipment::Setup(const Ref<PerkSO>& to, OnClickPerk does) {
    onClickPerk = std::move(does);
    if (perk != to) Follow(to);
    iconPerk->SetSprite(perk->icon);
    shadowPerk->SetSprite(perk->icon);
    for (auto* name : {nameText.Get(), shadowName.Get()}) name->SetText(perk->perkName.Get());
    alert->ResetAlert();
    SetSelected(false);
    UpdateInfo();
}

void UIPerkEquipment::Follow(const Ref<PerkSO>& to) {
    if (perk) {
        perk->OnLevelUpgrade.Unregister(this, &UIPerkEquipment::OnUpgrade);
        perk->OnAddCards.Unregister(this, &UIPerkEquipment::UpdateInfo);
    }
    perk = to;
    perk->OnLevelUpgrade.Register(this, &UIPerkEquipment::OnUpgrade);
    perk->OnAddCards.Register(this, &UIPerkEquipment::UpdateInfo);
}

void UIPerkEquipment::UpdateInfo() {
    int cards = perk->AmountCards(), need = perk->AmountToUpgrade(), slot = ThePerks().GetSlotIndex(perk);
    known->SetActive(perk->Unlocked());
    unknown->SetActive(!perk->Unlocked());
    button->SetColour(perk->Unlocked() ? std::string(EnumName(perk->rarity)) : "well");
    levelText->SetText(std::to_string(perk->Level()));
    amountText->SetText(perk->GetCardsText());
    fillBar->SetFill(float(cards) / float(std::max(1, need)));
    fillBar->SetPictureSurface(perk->CanUpgradeByCards() ? "mossBar" : "emberBar");
    upgrade->SetActive(perk->CanUpgradeByCards());
    equipped->SetActive(slot > 0);
    eqquipedNumberText->SetText(std::to_string(slot));
}

void UIPerkEquipment::ShowAlert() { alert->Setup(PerksManagerSO::GetAlert(*perk)); }

void UIPerkEquipment::SetSelected(bool to) { selected->SetActive(to); }

void UIPerkEquipment::OnUpgrade() {
    UpdateInfo();
    GrowthFlash::Show(GetObject(), perk->GetValueText(perk->Value()));
}
