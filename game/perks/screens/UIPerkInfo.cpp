#include "game/perks/screens/UIPerkInfo.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/HeroBoard.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIPerkInfo);

void UIPerkInfo::OnFirstFrame() {
    button->onClick.Register(this, &UIPerkInfo::OnClick);
    for (auto& number : numbers) number->SetText(std::to_string(perkSlot->index));
    for (auto* change : {&perkSlot->OnInitialize, &perkSlot->OnUnlock}) change->Register(this, &UIPerkInfo::UpdateVisual);
    perkSlot->OnEquip.Register(this, &UIPerkInfo::OnEquip);
    perkSlot->OnUnequip.Register(this, &UIPerkInfo::OnUnequip);
    TheHero().heroDamage->onChange.Register(this, &UIPerkInfo::UpdateVisual);  // the described damage grows with the hero's
    if (perkSlot->IsOccupied()) perkSlot->EquippedPerk()->OnLevelUpgrade.Register(this, &UIPerkInfo::UpdateVisual);
    UpdateVisual();
}

void UIPerkInfo::UpdateVisual() {
    auto perk = perkSlot->EquippedPerk();
    bool isLocked = perkSlot->IsLocked();
    occupied->SetActive(!isLocked && perk);
    free->SetActive(!isLocked && !perk);
    locked->SetActive(isLocked);
    lockedText->SetLocalized(LOC_LockLevel, perkSlot->levelUnlock);
    button->SetColour(!isLocked && perk ? std::string(EnumName(perk->rarity)) : "well");
    if (!perk) return;
    icon->SetSprite(perk->icon);
    titleText->SetText(perk->perkName.Get());
    descriptionText->SetText(perk->PerkDescription());
}

void UIPerkInfo::OnEquip(const Ref<PerkSO>& perk) {
    perk->OnLevelUpgrade.Register(this, &UIPerkInfo::UpdateVisual);
    Punch();
    UpdateVisual();
}

void UIPerkInfo::OnUnequip(const Ref<PerkSO>& perk) {
    perk->OnLevelUpgrade.Unregister(this, &UIPerkInfo::UpdateVisual);
    if (!perkSlot->IsOccupied()) Punch();
    UpdateVisual();
}

void UIPerkInfo::Punch() {
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.12f), 0.35f, Clock::Real);
}

void UIPerkInfo::OnClick() {
    if (perkSlot->IsLocked()) return UIWarnings::ShowWarn(LOC_LockLevel.Get(perkSlot->levelUnlock));
    perkSlot->OnClickInfo.Raise(perkSlot, this);
}
