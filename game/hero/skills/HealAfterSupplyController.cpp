#include "game/hero/skills/HealAfterSupplyController.h"
#include "engine/data/Registry.h"
#include "game/economy/EconomyBoard.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/skills/SkillHeals.h"

REGISTER(HealAfterSupplyController);

void HealAfterSupplyController::OnFirstFrame() {
    TheEconomy().onOpenSupply->Register(this, &HealAfterSupplyController::SupplyManager_OnOpenSupply);
}

void HealAfterSupplyController::SupplyManager_OnOpenSupply() {
    isHealing = PS_SPP_PUR_HLT_REG_OBT->Active();
    elapsed = sinceHeal = 0;
}

void HealAfterSupplyController::OnFrame() {
    if (!isHealing) return;
    elapsed += Time::Delta();
    sinceHeal += Time::Delta();
    if (sinceHeal >= 1) {
        sinceHeal -= 1;
        HeroHealth& health = *playerController->health;
        health.Heal(healIncrease->Apply(health.TotalHealth() * PS_SPP_PUR_HLT_REG_OBT->GetPercentY(), health.PercentHealth()), false);
    }
    isHealing = elapsed < PS_SPP_PUR_HLT_REG_OBT->X();
}
