#include "game/hero/equipment/UIWeaponInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIWeaponInfo);

WeaponSet UIWeaponInfo::GetWeapon() const { return isPrimary ? WeaponManager::Primary() : WeaponManager::Secondary(); }

void UIWeaponInfo::UpdatePanelInfo() {
    WeaponSet weapon = GetWeapon();
    bool isCarried = isPrimary || WeaponManager::SecondaryEquipped();
    GetObject().SetActive(isCarried);
    if (whenEmpty) whenEmpty->SetActive(!isCarried);
    nameText->SetText(fmt::format("{} - {}", WeaponManager::GetWeaponName(weapon), weaponLevelLocalized.Get(WeaponManager::GetWeaponLevel(weapon))));
    dpsText->SetText(equipment->GetDpsText(weapon));
    progressText->SetText(EquipmentsManager::GetCardsText(weapon));
    progress->SetFill(EquipmentsManager::GetCardsShare(weapon));
    icon->SetSprite(WeaponManager::GetWeaponIcon(weapon));
    button->SetColour(std::string(EnumName(WeaponManager::GetRarityWeapon(weapon))));
}
