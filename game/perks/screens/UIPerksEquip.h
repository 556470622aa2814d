// The window in which the player chooses a perk for a free slot. A perk that is in another slot moves here.
#pragma once
#include "engine/data/Template.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/ui/windows/UIWindow.h"

class PerkSlotSO;

class UIPerksEquip : public UIWindow {
public:
    Needed<Template> card;
    Needed<SceneObject> grid, noPerks;  // noPerks is shown instead of the grid while the player has none

    std::function<void(const Ref<PerkSO>&, const Ref<PerkSlotSO>&)> onChoose;
    void Setup(const Ref<PerkSlotSO>&);

    FIELDS(UIPerksEquip, UIWindow, card, grid, noPerks)

private:
    std::vector<Ref<UIPerkEquipment>> cards;
    Ref<PerkSlotSO> slot;
};
