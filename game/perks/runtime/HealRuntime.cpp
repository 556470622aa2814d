#include "game/perks/runtime/HealRuntime.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"

REGISTER(HealRuntime);

void HealRuntime::OnStrike() {
    auto& player = Cast().player;
    if (!player || !perkValues) return;
    player->health->Heal(perkValues->GetHeal(*Cast().data), true, applyBonus);
    if (bonus != PerkNumber::None) player->health->SetExternalHealingReceivedBonus(NumberOf(*Cast().data, bonus));
}

void HealRuntime::OnEnd() {
    if (bonus != PerkNumber::None && Cast().player) Cast().player->health->ClearExternalHealingReceivedBonus();
}
