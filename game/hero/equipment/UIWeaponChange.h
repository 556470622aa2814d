// On the battle's screen: swaps the hero's two weapons.
#pragma once
#include "game/hero/equipment/EquippedWeapons.h"

class Button;
class KV_SoundSet;
class Picture;

class UIWeaponChange : public Component {
public:
    Usual<EquippedWeapons> equipment;
    Needed<Button> button;
    Needed<Picture> icon;
    Needed<SceneObject> shown;  // only with a second weapon
    Ref<KV_SoundSet> changeSound;

    void OnClickChange();
    void UpdateVisual();

    FIELDS(UIWeaponChange, Component, equipment, button, icon, shown, changeSound)

protected:
    void OnFirstFrame() override;

private:
    double nextChange = 0;
};
