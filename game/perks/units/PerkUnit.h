// Base class of units: helpers whom a perk calls to the hero's side. A unit enters the picture, fights until the perk or the
// level ends, and leaves the picture before it is removed. Units with a DamageController can be attacked: the dead turn to them
// if they are nearer than the hero. Each kind has its own class for what it does, and its numbers in content/perks/helpers.json.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/types.h"
#include "game/level/enemies/looks/EnemyLook.h"
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class Animator;
class DamageInfo;
class Effect;
class EnemyTarget;
class FigureModel;
class PerkValuesHelperSO;
class UIHealthBar;

/// How a unit looks for the nearest living enemy.
struct EnemySearch {
    float range = 12;     // metres round the unit, on the ground
    float behind = 1000;  // metres: enemies farther behind the unit are ignored
    bool alongRoad = false;  // the nearest along the road, however far across it
};

class PerkUnit : public PerkRuntime {
public:
    Vector3 arrival{0, 0, 2};  // where it is after delaySeconds: metres across the road, up, and before the hero
    Vector3 from{0, 0, -1};    // the direction from which it enters the picture; 0: it begins where it was put
    Vector3 leaves{1, 0, 0};   // the direction in which it leaves
    float speed = 6, leaveSpeed = 8;  // metres a battle second
    float ahead = 4;                  // metres before the hero, while there is nobody to fight
    PerkNumber hitBy = PerkNumber::OtherA;
    DamageOrigin hitOrigin = DamageOrigin::Ally;
    float barHeight = 0.8f;
    bool endsPerk = true;             // its fall ends the perk, even if other units of the perk still fight
    bool staysOn = false;             // it outlasts the level, and begins the next one with the hero
    Ref<Effect> muzzleEffect, shotEffect, hitEffect;
    Ref<KV_SoundSet> SFX_Voice, SFX_Attack;
    Usual<KV_SoundSet> SFX_Hit, SFX_Death{"SFX_HelperDeath"};
    Usual<PerkValuesHelperSO> perkValues;

    FIELDS(PerkUnit, PerkRuntime, arrival, from, leaves, speed, leaveSpeed, ahead, hitBy, hitOrigin, barHeight, endsPerk, staysOn,
           muzzleEffect, shotEffect, hitEffect, SFX_Voice, SFX_Attack, SFX_Hit, SFX_Death, perkValues)

protected:
    // ---- what units do
    EnemyTarget* FindEnemy(const EnemySearch&) const;
    void Patrol(float battleSeconds);                      // walks ahead of the hero, and stands while he stands
    bool IsLeftBehind() const;                             // as far back as the allies, whom it would hide
    void Walk(Vector3 way, float pace, float battleSeconds);
    void Stand(Vector3 towards, float battleSeconds);
    void ShowAttack() const;
    void ShowShot(const EnemyTarget&) const;
    void Shoot(EnemyTarget& enemy) const { ShowShot(enemy); Hit(enemy); }
    void Hit(EnemyTarget&, const LargeValue& damage) const;
    void Hit(EnemyTarget& enemy) const { Hit(enemy, damage); }
    LargeValue DamageBy(PerkNumber) const;
    Vector3 WayTo(const SceneObject&) const;               // the vector to an object, on the ground
    bool IsDown() const { return isDown; }

    void TakeTheField();                                   // from now on enemies can attack it

    void OnSetup() override;
    void OnLevelGone() override;
    void OnWait(float battleSeconds) override;
    void OnStrike() override;
    void OnEnd() override;
    void Quieten() override {}  // it is heard until it has left the picture
    bool IsCleared(float battleSeconds) override;
    void OnDisable() override;

    LargeValue damage;
    Ref<Animator> animator;
    Ref<FigureModel> figure;

private:
    Vector3 HeroPosition() const;
    Vector3 FindStart() const;
    void FollowIntoLevel();
    void PoseWithHero(GameCameras);
    void OnHit(const DamageInfo&);
    void LeaveUnits();
    void RemoveBar();
    void Turn(Vector3 way, float battleSeconds);
    void KeepApart(float battleSeconds);
    void ShowPace(float pace);

    Vector3 start{0};      // where it began, measured as arrival
    float coming = 0, leaving = 0;  // battle seconds since it began to come, and to leave
    float lastHeroZ = 0, shownPace = -1;
    LargeValue health, maxHealth;
    Ref<UIHealthBar> bar;
    EnemyLook look;
    bool isDown = false, isOnField = false;
};
