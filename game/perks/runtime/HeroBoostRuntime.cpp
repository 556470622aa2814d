#include "game/perks/runtime/HeroBoostRuntime.h"
#include "engine/data/Registry.h"
#include "game/hero/battle/DodgeController.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/WeaponController.h"

REGISTER(HeroBoostRuntime);

void HeroBoostRuntime::OnStrike() { AddDodge(NumberOf(*Cast().data, dodge)); }

void HeroBoostRuntime::OnWork(float) {
    float pace = std::max(0.f, NumberOf(*Cast().data, attackSpeed)) * (fades ? 1 - Progress() : 1);
    Quicken(Cast().player->GetHero()->CurrentWeapon(), pace);
}

void HeroBoostRuntime::OnEnd() {
    Quicken(nullptr, 0);
    AddDodge(0);
}

void HeroBoostRuntime::Quicken(const Ref<WeaponController>& inHand, float percent) {
    if (weapon) weapon->RemoveExternalAttackSpeed(givenPace);
    weapon = inHand;
    givenPace = percent;
    if (weapon) weapon->AddExternalAttackSpeed(givenPace);
}

void HeroBoostRuntime::AddDodge(float percent) {
    auto* dodging = Cast().player ? Cast().player->Get<DodgeController>() : nullptr;
    if (!dodging) return;
    dodging->RemoveDodgeChange(givenDodge / 100);
    dodging->AddDodgeChange(percent / 100);
    givenDodge = percent;
}
