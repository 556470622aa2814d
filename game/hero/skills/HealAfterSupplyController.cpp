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
    elapsed = 0;
    heals = 0;
}

void HealAfterSupplyController::OnFrame() {
    if (!isHealing || (elapsed += Time::Delta()) < float(heals + 1)) return;
    ++heals;
    HeroHealth& health = *playerController->health;
    health.Heal(healIncrease->Apply(health.TotalHealth() * PS_SPP_PUR_HLT_REG_OBT->GetPercentY(), health.PercentHealth()), false);
    isHealing = float(heals + 1) <= PS_SPP_PUR_HLT_REG_OBT->X();
}
