#include "game/hero/skills/SkillHeals.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
#include "engine/time/Time.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"

REGISTER(HealIncrease);
REGISTER(AfterXAttacksHeal);
REGISTER(BelowXGainYHP);
REGISTER(KillXTimesToHeal);
REGISTER(Regeneration);

LargeValue HealIncrease::Apply(const LargeValue& base, float percentHealth) const {
    float factor = 1 + PS_ALL_HEA_INR->GetPercentX();
    if (percentHealth < PS_BLW_ALL_HEA_INR->GetPercentX()) factor += PS_BLW_ALL_HEA_INR->GetPercentY();
    return base * factor;
}

void AfterXAttacksHeal::Attack(const LargeValue& health, const LargeValue& total, float weaponMultiplier) {
    if (!PS_ATK_TIM_HEA->IsDue(contAttack)) return;
    heal.Raise(healIncrease->Apply(total * PS_ATK_TIM_HEA->GetPercentY() * weaponMultiplier, float(health / total)));
}

void BelowXGainYHP::CheckPassiveSkill(const LargeValue& total, const LargeValue& health) {
    if (!Active() || (cont += Time::Delta()) < 1) return;
    cont = 0;
    float share = float(health / total);
    if (share < PS_BLW_HLT_REG_OBT->GetPercentX()) onHeal.Raise(healIncrease->Apply(total * PS_BLW_HLT_REG_OBT->GetPercentY(), share));
}

void KillXTimesToHeal::SetPlayerController(const Ref<PlayerController>& player) {
    Hear(TheBattle().onKilledByHero, true, this, &KillXTimesToHeal::OnKillZombie);
    playerController = player;
}

void KillXTimesToHeal::OnKillZombie() {
    if (!playerController || !PS_KLL_TIM_HEA->IsDue(counter)) return;
    HeroHealth& health = *playerController->health;
    LargeValue base = health.TotalHealth() * PS_KLL_TIM_HEA->GetPercentY() * playerController->attack->StrokeMultiplier();
    health.Heal(healIncrease->Apply(base, health.PercentHealth()));
}

bool Regeneration::CanRegenerate() {
    if (!On() || (counter += Time::Delta()) <= RegenerateTime) return false;
    counter = 0;
    return true;
}

LargeValue Regeneration::GetRegenerateValue(const LargeValue& health, const LargeValue& total) const {
    return healIncrease->Apply(total * PS_HLT_REG_OBT->GetPercentX(), float(health / total));
}
