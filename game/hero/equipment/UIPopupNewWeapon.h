// Shows off a weapon that the player has just found, beside the one that he carries.
#pragma once
#include "game/hero/equipment/WeaponFigures.h"
#include "game/ui/windows/UIGenericWindow.h"

class UIRarity;

class UIPopupNewWeapon : public UIGenericWindow {
public:
    Needed<UIRarity> rarity;
    Needed<Label> nameText;
    Needed<WeaponFigures> found, carried;
    Needed<DpsArrows> against;
    Usual<WeaponDataEvent> newWeapon;

    FIELDS(UIPopupNewWeapon, UIGenericWindow, rarity, nameText, found, carried, against, newWeapon)

protected:
    void OnClose() override;
    void OnStart() override;

private:
    void Show(const Ref<WeaponData>&);
};
