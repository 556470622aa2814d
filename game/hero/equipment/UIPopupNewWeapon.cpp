#include "game/hero/equipment/UIPopupNewWeapon.h"
#include "engine/ui/Label.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIPopupNewWeapon);

void UIPopupNewWeapon::OnStart() {
    newWeapon->Register(this, [this](const Ref<WeaponData>& weapon) {
        nameText->SetText(WeaponManager::GetWeaponName(weapon->Weapon));
        TheInterface().showWeapon->Raise({weapon->Weapon});
        Open();
    });
}

void UIPopupNewWeapon::OnClose() {
    UIGenericWindow::OnClose();
    TheInterface().endWeapon->Raise();
}
