// Shows off a weapon that the player has just found, beside the one that he carries.
#pragma once
#include "game/hero/equipment/WeaponFigures.h"
#include "game/ui/windows/UIGenericWindow.h"

class UIPopupNewWeapon : public UIGenericWindow {
public:
    Needed<Element> panel;  // in the colour of its rarity
    Needed<Label> nameText, rarityText;
    Needed<WeaponFigures> found, carried;
    Needed<DpsArrows> against;
    Usual<WeaponDataEvent> newWeapon;

    FIELDS(UIPopupNewWeapon, UIGenericWindow, panel, nameText, rarityText, found, carried, against, newWeapon)

protected:
    void OnClose() override;
    void OnStart() override;

private:
    void Show(const Ref<WeaponData>&);
};
