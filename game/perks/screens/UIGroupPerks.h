// The cards of all perks of one rarity. While crates hold none of that rarity yet, it only says at which crate rank they will.
#pragma once
#include "engine/data/Template.h"
#include "game/economy/types.h"
#include "game/perks/screens/UIPerkEquipment.h"

class UIGroupPerks : public Component {
public:
    Rarity rarity = Rarity::Common;
    Needed<Template> card;
    Needed<Label> rarityText, descriptionText;
    Needed<SceneObject> content, lockedContent;
    TextWith<1> LOC_Unlock;

    void Setup(UIPerkEquipment::OnClickPerk);
    void Refresh();

    FIELDS(UIGroupPerks, Component, rarity, card, rarityText, descriptionText, content, lockedContent, LOC_Unlock)

private:
    bool HasAny() const;
    void CheckLocked();
    std::vector<Ref<UIPerkEquipment>> perksEquipments;
};
