// The hero's attacks: he holds the weapon that the player chose, picks the nearest target within its reach, and strikes.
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
    float StrokeMultiplier() const;  // of one stroke, or of one second of ticks
    LargeValue TotalDamage() const;
    LargeValue GetTotalDPSAttack() const;  // damage per second as the player sees it: with his allies, without what depends on chance

    // ---- called by PlayerController
    void HoldWeapon();
    void ApplyWeapon();   // takes another weapon in hand, if the player has chosen one
    bool ChooseTarget();  // returns whether the target is a new one
    void Strike();
    void Stop();
    void Forget() { target = nullptr; }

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
