// The button over the battle that swaps the hero's two weapons. It shows both; the one in his hand lies in front.
#pragma once
#include "engine/object/Math.h"
#include "engine/services/Haptics.h"
#include "game/hero/equipment/EquippedWeapons.h"

class Button;
class Element;
class KV_SoundSet;

class UIWeaponChange : public Component {
public:
    Usual<EquippedWeapons> equipment;
    Needed<Button> button;
    Needed<Element> primarySide, secondarySide;  // in the colour of its weapon's rarity, each with a child "Icon"
    Needed<SceneObject> arrows;
    Needed<SceneObject> shown;                   // hidden while he carries no second weapon
    Vector2 positionEquipped{0}, positionUnequipped{0};
    Ref<KV_SoundSet> changeSound;
    HapticType vibrationChange = HapticType::MediumImpact;

    void OnClickChange();
    void OnEquipWeapon();
    void UpdateVisual();
    void AnimationChange(bool isPrimary);

    FIELDS(UIWeaponChange, Component, equipment, button, primarySide, secondarySide, arrows, shown, positionEquipped,
           positionUnequipped, changeSound, vibrationChange)

protected:
    void OnFirstFrame() override;

private:
    void MoveSide(Element&, bool isEquipped);

    bool primary = true;
    double nextChange = 0;
};
