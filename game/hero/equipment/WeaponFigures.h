// What a weapon can do, as a player reads it: the widget "WeaponFigures". "DpsArrows" say how much better it is than another.
#pragma once
#include "game/hero/equipment/EquippedWeapons.h"

class Element;
class Label;
class Picture;

class WeaponFigures : public Component {
public:
    Usual<EquippedWeapons> equipment;
    Needed<Label> dps, damage, pace, range;
    Ref<Element> card;  // in the colour of its rarity; then it also has an icon and a level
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
