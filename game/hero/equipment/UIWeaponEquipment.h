// A weapon's card on a screen: its name and what it can do, its level, how many cards the player has for the next level, and whether the hero
// carries it.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/types.h"
#include <functional>

class Button;
class EquippedWeapons;
class KV_UIAlert;
class Label;
class Picture;
class WeaponProperties;

class UIWeaponEquipment : public Component {
public:
    Needed<Button> button;
    Needed<Picture> icon;
    Usual<EquippedWeapons> equipment;
    Needed<Label> nameText, dpsText, levelText, amountText;
    Needed<Picture> fill;
    Needed<Picture> trait;  // the icon of its first special ability
    Usual<WeaponProperties> weaponFeatures;
    Ref<SceneObject> lockedVeil, primaryMark, secondaryMark, upgradeMark, selected;
    Ref<KV_UIAlert> alert;

    using OnClick = std::function<void(WeaponSet, UIWeaponEquipment&)>;
    void Setup(WeaponSet, OnClick);
    void SetInfo();
    void SetEquipped();  // shows whether the hero carries the weapon
    void OnUpgrade();
    WeaponSet Weapon() const { return weapon; }

    FIELDS(UIWeaponEquipment, Component, equipment, button, icon, nameText, dpsText, levelText, amountText, fill, trait,
           weaponFeatures, lockedVeil, primaryMark, secondaryMark, upgradeMark, selected, alert)

protected:
    void OnFirstFrame() override;

private:
    WeaponSet weapon = WeaponSet::Knife;
    OnClick onClick;
};
