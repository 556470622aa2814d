// The choice of a weapon on the card that sells cards of a legendary one. A tap on the weapon, or on its empty place, opens the list.
#pragma once
#include "engine/data/Template.h"
#include "game/store/choice/WieldedWeapon.h"

class Button;
class UIWieldWeapon;

class UIWieldLegendary : public Component {
public:
    Needed<Button> buttonMenuSelect;       // shown until a weapon is chosen
    Needed<UIWieldWeapon> selectedWeapon;  // takes its place afterwards
    Needed<SceneObject> menuSelect, contentWeapons;
    Needed<Template> templateWeapon;       // with a UIWieldWeapon

    void OpenMenuSelect() { menuSelect->SetActive(true); }
    void CloseMenuSelect() { menuSelect->SetActive(false); }

    FIELDS(UIWieldLegendary, Component, buttonMenuSelect, selectedWeapon, menuSelect, contentWeapons, templateWeapon)
    OPERATIONS(UIWieldLegendary, OpenMenuSelect, CloseMenuSelect)

protected:
    void OnFirstFrame() override;
    void OnDisable() override { CloseMenuSelect(); }

private:
    void ShowChoice();
};
