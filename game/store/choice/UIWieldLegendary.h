// The choice on the card that sells cards of a legendary weapon. A tap on the weapon, or on its empty place, shows all there are.
#pragma once
#include "engine/data/Template.h"
#include "game/store/choice/WieldedWeapon.h"

class Button;
class UIWieldWeapon;

class UIWieldLegendary : public Component {
public:
    Needed<Button> buttonMenuSelect;       // the empty place
    Needed<UIWieldWeapon> selectedWeapon;  // what stands there later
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
