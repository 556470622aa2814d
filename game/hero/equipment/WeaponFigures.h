// The widget that shows what a weapon can do, in numbers. "DpsArrows" shows how much better or worse it is than another weapon.
#pragma once
#include "game/hero/equipment/EquippedWeapons.h"

class Element;
class Label;
class Picture;

class WeaponFigures : public Component {
public:
    Usual<EquippedWeapons> equipment;
    Needed<Label> dps, damage, pace, range;
    Ref<Element> card;  // gets the colour of the weapon's rarity; if it is set, `icon` and `level` have to be, too
    Ref<Picture> icon;
    Ref<Label> level;

    void Show(WeaponSet);
    static void ShowTimeAndReach(Label& pace, Label& range, const WeaponStrength&);
    FIELDS(WeaponFigures, Component, equipment, dps, damage, pace, range, card, icon, level)
};

class DpsArrows : public Component {
public:
    Needed<Picture> carried;
    Needed<Label> better, worse;  // the parent of each is shown or hidden with it

    void Show(WeaponSet weapon, WeaponSet carried);
    FIELDS(DpsArrows, Component, carried, better, worse)
};
