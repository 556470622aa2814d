#include "game/hero/equipment/UIWeaponSelect.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/widgets/InterfaceParts.h"

REGISTER(UIWeaponSelect);

void UIWeaponSelect::OnFirstFrame() {
    upgradeButton->SetupOnClick([this] { if (onUpgrade) onUpgrade(weaponSelected); });
    primaryButton->SetupOnClick([this] { Equip(true); });
    secondaryButton->SetupOnClick([this] { Equip(false); });
    for (std::size_t i = 0; i < propertySlots.size(); ++i)
        propertySlots[i]->onClick.Register(this, [this, i] { popupProperties->Show(properties[i]); });
}

void UIWeaponSelect::Show(WeaponSet weapon) {
    weaponSelected = weapon;
    TheInterface().showWeapon->Raise({weapon});
    UpdateInfo();
    Open();
}

void UIWeaponSelect::OnClose() {
    popupProperties->Hide();
    TheInterface().endWeapon->Raise();
}

void UIWeaponSelect::OnUpgrade() {
    UpdateInfo();
    for (auto* grown : {&levelText->GetObject(), &figures->dps->GetObject(), &figures->damage->GetObject()}) {
        Tween::CompleteAll(grown);
        Tween::PunchScale(*grown, Vector3(0.25f), 0.35f, Clock::Real);
    }
}

void UIWeaponSelect::Equip(bool isPrimary) {
    if (!isPrimary && !secondWeapon.IsOpen()) return secondWeapon.Warn();
    if (onEquip) onEquip(weaponSelected, isPrimary);
}

void UIWeaponSelect::UpdateInfo() {
    WeaponSet weapon = weaponSelected;
    rarity->Setup(WeaponManager::GetRarityWeapon(weapon));
    nameText->SetText(WeaponManager::GetWeaponName(weapon));
    levelText->SetLocalized(LOC_Level, WeaponManager::GetWeaponLevel(weapon));
    figures->Show(weapon);
    if (againstPrimary) againstPrimary->Show(weapon, WeaponManager::Primary());
    if (againstSecondary) againstSecondary->Show(weapon, WeaponManager::SecondaryEquipped() ? WeaponManager::Secondary() : weapon);
    ShowButtons();
    ShowProperties();
}

void UIWeaponSelect::ShowButtons() {
    using Colour = KV_SkeletalButton::ButtonColor;
    bool hasSecond = WeaponManager::SecondaryEquipped();
    bool isCarried = weaponSelected == WeaponManager::Primary() || (hasSecond && weaponSelected == WeaponManager::Secondary());
    upgradeButton->SetButtonColor(WeaponManager::CanUpgradeWeapon(weaponSelected) ? Colour::Green : Colour::Grey);
    upgradeButton->UpdateTitleText(EquipmentsManager::GetCardsText(weaponSelected));
    primaryButton->SetInteractable(!isCarried);
    secondaryButton->SetInteractable(!isCarried || !hasSecond);
    secondaryButton->SetButtonColor(secondWeapon.IsOpen() ? KV_SkeletalButton::ButtonColor::Blue : KV_SkeletalButton::ButtonColor::Grey);
}

void UIWeaponSelect::ShowProperties() {
    properties = weaponFeatures->GetProperties(*WeaponManager::GetWeaponData(weaponSelected), equipment->GetStrength(weaponSelected));
    for (std::size_t i = 0; i < propertySlots.size(); ++i) {
        SceneObject& slot = propertySlots[i]->GetObject();
        slot.SetActive(i < properties.size());
        if (i >= properties.size()) continue;
        slot.FindDescendant("Icon")->Get<Picture>()->SetIcon(properties[i].Icon);
        slot.FindDescendant("Title")->Get<Label>()->SetText(properties[i].Title);
        slot.FindDescendant("About")->Get<Label>()->SetText(properties[i].Description);
    }
}
