// The player chooses which of his perks goes into a free slot. One that he carries already changes its place.
#pragma once
#include "engine/data/Template.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/ui/windows/UIWindow.h"

class PerkSlotSO;

class UIPerksEquip : public UIWindow {
public:
    Needed<Template> card;
    Needed<SceneObject> grid, noPerks;  // instead of the list, while there is none

    std::function<void(const Ref<PerkSO>&, const Ref<PerkSlotSO>&)> onChoose;
    void Setup(const Ref<PerkSlotSO>&);

    FIELDS(UIPerksEquip, UIWindow, card, grid, noPerks)

private:
    std::vector<Ref<UIPerkEquipment>> cards;
    Ref<PerkSlotSO> slot;
};
