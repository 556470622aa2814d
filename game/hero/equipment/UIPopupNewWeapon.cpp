#include "game/hero/equipment/UIPopupNewWeapon.h"
#include "engine/ui/Label.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/widgets/InterfaceParts.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIPopupNewWeapon);

void UIPopupNewWeapon::OnStart() { newWeapon->Register(this, &UIPopupNewWeapon::Show); }

void UIPopupNewWeapon::Show(const Ref<WeaponData>& weapon) {
    WeaponSet present = WeaponManager::Primary();
    rarity->Setup(weapon->Rarity);
    nameText->SetText(WeaponManager::GetWeaponName(weapon->Weapon));
    found->Show(weapon->Weapon);
    carried->Show(present);
    against->Show(weapon->Weapon, present);
    against->GetObject().SetActive(WeaponManager::Compare(weapon->Weapon, present) > 1);  // a weaker find isn't compared
    TheInterface().showWeapon->Raise({weapon->Weapon});
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIWindow::Open});
}

void UIPopupNewWeapon::OnClose() {
    UIGenericWindow::OnClose();
    TheInterface().endWeapon->Raise();
}
