// Makes the hero attack faster and dodge better for a while: pills and adrenaline. The attack speed moves to a new weapon.
#pragma once
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class WeaponController;

class HeroBoostRuntime : public PerkRuntime {
public:
    PerkNumber attackSpeed = PerkNumber::None, dodge = PerkNumber::None;  // percent
    bool fades = false;                                                   // whether the attack speed falls back to normal bit by bit

    FIELDS(HeroBoostRuntime, PerkRuntime, attackSpeed, dodge, fades)

protected:
    void OnStrike() override;
    void OnWork(float battleSeconds) override;
    void OnEnd() override;

private:
    void Quicken(const Ref<WeaponController>&, float percent);
    void AddDodge(float percent);

    Ref<WeaponController> weapon;
    float givenPace = 0, givenDodge = 0;  // percent
};
