// A legendary weapon in UIWieldLegendary: one of the list, or the chosen one.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Button;
class Label;
class Picture;
enum class WeaponSet;

class UIWieldWeapon : public Component {
public:
    Needed<Label> weaponName;
    Needed<Picture> weaponIcon;
    Needed<Button> button;

    void Setup(WeaponSet, std::function<void()> onClick = {});
    FIELDS(UIWieldWeapon, Component, weaponName, weaponIcon, button)
};
