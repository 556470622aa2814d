#include "game/perks/screens/UIPerksEquip.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(UIPerksEquip);

void UIPerksEquip::Setup(const Ref<PerkSlotSO>& to) {
    slot = to;
    std::size_t shown = 0;
    for (auto& perk : ThePerks().perks) {
        if (!perk || !perk->Unlocked()) continue;
        if (shown == cards.size()) cards.push_back(card->Instantiate(grid.Get()).Get<UIPerkEquipment>());
        cards[shown++]->Setup(perk, [this](const Ref<PerkSO>& chosen) { if (onChoose) onChoose(chosen, slot); });
    }
    grid->SetActive(shown > 0);
    noPerks->SetActive(shown == 0);
    Open();
}
