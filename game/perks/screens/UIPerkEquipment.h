// A perk's card on a screen: its level, how many cards the player has for the next level, and the number of its slot.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include <functional>

class Button;
class KV_UIAlert;
class Label;
class PerkSO;
class Picture;

class UIPerkEquipment : public Component {
public:
    Needed<Button> button;
    Needed<SceneObject> known, unknown;          // once the player has its first card, and before
    Needed<Picture> iconPerk, shadowPerk, fillBar;
    Needed<Label> nameText, shadowName, levelText, amountText, eqquipedNumberText;
    Needed<SceneObject> equipped, upgrade, selected;
    Needed<KV_UIAlert> alert;

    using OnClickPerk = std::function<void(const Ref<PerkSO>&)>;
    void Setup(const Ref<PerkSO>&, OnClickPerk);
    void UpdateInfo();
    void SetSelected(bool);
    void ShowAlert();  // a red dot until the player has looked at it
    Ref<PerkSO> Perk() const { return perk; }

    FIELDS(UIPerkEquipment, Component, button, known, unknown, iconPerk, shadowPerk, fillBar, nameText, shadowName, levelText,
           amountText, eqquipedNumberText, equipped, upgrade, selected, alert)

protected:
    void OnFirstFrame() override;

private:
    void Follow(const Ref<PerkSO>&);
    void OnUpgrade();

    Ref<PerkSO> perk;
    OnClickPerk onClickPerk;
};
