// A perk slot on the perks' page: shows its perk and what that does, an invitation to choose one, or the level at which the slot
// opens. A tap on it raises the slot's OnClickInfo.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Button;
class Label;
class PerkSO;
class PerkSlotSO;
class Picture;

class UIPerkInfo : public Component {
public:
    Needed<PerkSlotSO> perkSlot;
    Needed<Button> button;
    Needed<SceneObject> occupied, free, locked;
    Needed<Picture> icon;
    Needed<Label> titleText, descriptionText, lockedText;
    std::vector<Ref<Label>> numbers;  // show the slot's number
    TextWith<1> LOC_LockLevel;

    void UpdateVisual();

    FIELDS(UIPerkInfo, Component, perkSlot, button, occupied, free, locked, icon, titleText, descriptionText, lockedText, numbers, LOC_LockLevel)

protected:
    void OnFirstFrame() override;

private:
    void OnClick();
    void Punch();
    void OnEquip(const Ref<PerkSO>&);
    void OnUnequip(const Ref<PerkSO>&);
};
