// Shows off a weapon that the player has just found.
#pragma once
#include "game/hero/weapons/WeaponData.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;

class UIPopupNewWeapon : public UIGenericWindow {
public:
    Needed<Label> nameText;
    Usual<WeaponDataEvent> newWeapon;

    FIELDS(UIPopupNewWeapon, UIGenericWindow, nameText, newWeapon)

protected:
    void OnClose() override;
    void OnStart() override;
};
