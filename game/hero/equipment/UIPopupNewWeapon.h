// Shows off a weapon that the player has just found.
#pragma once
#include "game/hero/weapons/WeaponData.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;
class Picture;

class UIPopupNewWeapon : public UIGenericWindow {
public:
    Needed<Label> nameText;
    Needed<Picture> icon;
    Needed<WeaponDataEvent> onChangeWeapon;

    FIELDS(UIPopupNewWeapon, UIGenericWindow, nameText, icon, onChangeWeapon)

protected:
    void OnStart() override;
};
