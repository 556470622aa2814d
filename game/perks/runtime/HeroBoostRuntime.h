// The hero attacks faster and dodges better for a while: pills and adrenaline. What he gains in pace goes with him from weapon
// to weapon.
#pragma once
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class WeaponController;

class HeroBoostRuntime : public PerkRuntime {
public:
    PerkNumber attackSpeed = PerkNumber::None, dodge = PerkNumber::None;  // percent
    bool fades = false;                                                   // the pace, bit by bit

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
