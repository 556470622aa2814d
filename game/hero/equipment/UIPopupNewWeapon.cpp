#include "game/hero/equipment/UIPopupNewWeapon.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/render/UIRenderZone.h"

REGISTER(UIPopupNewWeapon);

void UIPopupNewWeapon::OnStart() { newWeapon->Register(this, &UIPopupNewWeapon::Show); }

void UIPopupNewWeapon::Show(const Ref<WeaponData>& weapon) {
    WeaponSet present = WeaponManager::Primary();
    panel->SetSurface(std::string(EnumName(weapon->Rarity)));
    nameText->SetText(WeaponManager::GetWeaponName(weapon->Weapon));
    rarityText->SetText(GameBoxHelper::GetName(weapon->Rarity));
    found->Show(weapon->Weapon);
    carried->Show(present);
    against->Show(weapon->Weapon, present);
    against->GetObject().SetActive(WeaponManager::GetPlayerDPS(weapon->Weapon) > WeaponManager::GetPlayerDPS(present));  // a find is no loss
    TheInterface().showWeapon->Raise({weapon->Weapon});
    Open();
}

void UIPopupNewWeapon::OnClose() {
    UIGenericWindow::OnClose();
    TheInterface().endWeapon->Raise();
}
