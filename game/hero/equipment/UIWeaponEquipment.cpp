#include "game/hero/equipment/UIWeaponEquipment.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/hero/weapons/WeaponProperties.h"
#include "game/ui/alerts/KV_UIAlert.h"

REGISTER(UIWeaponEquipment);

void UIWeaponEquipment::OnFirstFrame() {
    button->onClick.Register(this, [this] { if (onClick) onClick(weapon, *this); });
}

void UIWeaponEquipment::Setup(WeaponSet of, OnClick does) {
    weapon = of;
    onClick = std::move(does);
    icon->SetSprite(WeaponManager::GetWeaponIcon(weapon));
    button->SetColour(std::string(EnumName(WeaponManager::GetRarityWeapon(weapon))));
    auto traits = weaponFeatures->GetProperties(*WeaponManager::GetWeaponData(weapon), {});
    trait->SetIcon(traits.empty() ? "" : traits[0].Icon);
    if (alert) alert->Setup(fmt::format("Hero/Weapon/{}", EnumName(weapon)));
    SetInfo();
    SetEquipped();
}

void UIWeaponEquipment::SetInfo() {
    bool isOwned = EquipmentsManager::HaveWeapon(weapon);
    bool canUpgrade = isOwned && EquipmentsManager::GetAmountCards(weapon) >= WeaponManager::GetUpgradeCost(weapon);
    nameText->SetText(WeaponManager::GetWeaponName(weapon));
    dpsText->SetText(equipment->GetDpsText(weapon));
    levelText->SetText(isOwned ? std::to_string(WeaponManager::GetWeaponLevel(weapon)) : "");
    amountText->SetText(EquipmentsManager::GetCardsText(weapon));
    fill->SetFill(EquipmentsManager::GetCardsShare(weapon));
    fill->SetPictureSurface(canUpgrade ? "mossBar" : "emberBar");
    if (upgradeMark) upgradeMark->SetActive(canUpgrade);
    if (lockedVeil) lockedVeil->SetActive(!isOwned);
    icon->SetGrey(!isOwned);
}

void UIWeaponEquipment::SetEquipped() {
    bool isPrimary = weapon == WeaponManager::Primary(), isSecondary = WeaponManager::SecondaryEquipped() && weapon == WeaponManager::Secondary();
    if (primaryMark) primaryMark->SetActive(isPrimary);
    if (secondaryMark) secondaryMark->SetActive(isSecondary);
    if (selected) selected->SetActive(isPrimary || isSecondary);
}

void UIWeaponEquipment::OnUpgrade() {
    SetInfo();
    Tween::CompleteAll(&GetObject());
    Tween::PunchScale(GetObject(), Vector3(0.12f), 0.35f, Clock::Real);
}
