#include "game/hero/equipment/UIPopupNewWeapon.h"
#include "engine/ui/Label.h"
#include "game/hero/weapons/WeaponManager.h"

REGISTER(UIPopupNewWeapon);

void UIPopupNewWeapon::OnStart() {
    onChangeWeapon->Register(this, [this](const Ref<WeaponData>& weapon) {
        nameText->SetText(WeaponManager::GetWeaponName(weapon->Weapon));
        renderWeapon->Raise({weapon->Weapon});
        Open();
    });
}

void UIPopupNewWeapon::OnClose() {
    UIGenericWindow::OnClose();
    RaiseIfSet(endRender);
}
