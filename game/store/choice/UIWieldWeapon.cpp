/*
 * Shows one weapon's name and icon, and passes a tap on to whoever set it up.
 */
#include "game/store/choice/UIWieldWeapon.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIWieldWeapon);

void UIWieldWeapon::Setup(WeaponSet weapon, std::function<void()> onClick) {
    weaponName->SetText(WeaponManager::GetWeaponName(weapon));
    weaponIcon->SetSprite(WeaponManager::GetWeaponIcon(weapon));
    // Without onClick the button keeps its handlers, so Setup can also be called just to show
    // another weapon.
    if (onClick) button->onClick.Register(this, std::move(onClick));
}
