// What the hero does to others: he holds the weapon that the player chose, picks whoever is in its reach, and strikes.
#pragma once
#include "engine/time/Tween.h"
#include "game/core/numbers/SharedLargeValue.h"

class BoostSO;
class Companions;
class EnemyController;
class EnemyTarget;
class HeroSkills;
class PlayerController;
class WeaponController;

class HeroAttack : public Component {
public:
    Needed<PlayerController> player;
    Needed<Companions> alliesController;
    Usual<HeroSkills> skills{"HeroSkills"};
    Usual<BoostSO> damageBoost;

    const Ref<EnemyTarget>& Target() const { return target; }
    bool TargetIsBoss() const;
    float WeaponMultiplier() const;  // of a hit with the weapon in his hand
    float StrokeMultiplier() const;  // or of a second's ticks
    LargeValue TotalDamage() const;
    LargeValue GetTotalDPSAttack() const;  // with his allies, in a second, as the player sees it: without chance

    // ---- PlayerController tells it
    void HoldWeapon();
    void ApplyWeapon();   // if there is another one
    bool ChooseTarget();  // is it somebody new?
    void Strike();
    void Stop();
    void Forget() { target = nullptr; }  // whom he attacks

    FIELDS(HeroAttack, Component, player, alliesController, skills, damageBoost)

protected:
    void OnFirstFrame() override;

private:
    void OnWeaponAttack();
    void OnHit(const Ref<EnemyController>&);
    LargeValue GetPresentDamage() const;

    Ref<EnemyTarget> target;
    Ref<WeaponController> heardWeapon;
    bool changedWeapon = false, changingWeapon = false;
    Tween changingWeaponDelay;
};
