// One of the two weapons that the hero carries, with its figures.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "game/hero/equipment/EquippedWeapons.h"

class Button;
class Label;
class Picture;

class UIWeaponInfo : public Component {
public:
    Usual<EquippedWeapons> equipment;
    bool isPrimary = true;
    Needed<Label> nameText, dpsText, progressText;
    Needed<Picture> icon;
    Needed<Picture> progress;
    Needed<Button> button;
    TextWith<1> weaponLevelLocalized;
    Ref<SceneObject> whenEmpty;  // shown instead when there is no such weapon

    WeaponSet GetWeapon() const;
    void UpdatePanelInfo();

    FIELDS(UIWeaponInfo, Component, equipment, isPrimary, nameText, dpsText, progressText, icon, progress, button, weaponLevelLocalized, whenEmpty)
};
