// Somebody who comes to the hero's aid. He enters the picture, fights as long as the perk lasts or the level does, and leaves the
// picture before he vanishes. Whoever has a DamageController can be attacked: the dead turn to him when he is nearer than the hero.
// What each kind does is in its own class, what it is like in content/perks/helpers.json.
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

/// Whom a unit looks for: the nearest one who lives.
struct EnemySearch {
    float range = 12;     // metres round him, on the ground
    float behind = 1000;  // none who is farther behind him than that
    bool alongRoad = false;  // however far across the road
};

class PerkUnit : public PerkRuntime {
public:
    Vector3 arrival{0, 0, 2};  // across the road, height, metres before the hero: he is there after delaySeconds
    Vector3 from{0, 0, -1};    // the side from which he comes into the picture; none: he begins where he is put
    Vector3 leaves{1, 0, 0};   // and the side to which he goes
    float speed = 6, leaveSpeed = 8;  // metres a battle second
    float ahead = 4;                  // of the hero, while there is nobody to fight
    PerkNumber hitBy = PerkNumber::OtherA;
    DamageOrigin hitOrigin = DamageOrigin::Ally;
    float barHeight = 0.8f;
    bool endsPerk = true;             // when he falls, whoever else came with him
    bool staysOn = false;             // when the level ends: he begins the next one with the hero
    Ref<Effect> muzzleEffect, shotEffect, hitEffect;
    Ref<KV_SoundSet> SFX_Voice, SFX_Attack;
    Usual<KV_SoundSet> SFX_Hit, SFX_Death{"SFX_HelperDeath"};
    Usual<PerkValuesHelperSO> perkValues;

    FIELDS(PerkUnit, PerkRuntime, arrival, from, leaves, speed, leaveSpeed, ahead, hitBy, hitOrigin, barHeight, endsPerk, staysOn,
           muzzleEffect, shotEffect, hitEffect, SFX_Voice, SFX_Attack, SFX_Hit, SFX_Death, perkValues)

protected:
    // ---- what units do
    EnemyTarget* FindEnemy(const EnemySearch&) const;
    void Patrol(float battleSeconds);                      // ahead of the hero; while he stands, so do they
    bool IsLeftBehind() const;                             // among the allies, whom he would cover
    void Walk(Vector3 way, float pace, float battleSeconds);
    void Stand(Vector3 towards, float battleSeconds);
    void ShowAttack() const;
    void ShowShot(const EnemyTarget&) const;
    void Shoot(EnemyTarget& enemy) const { ShowShot(enemy); Hit(enemy); }
    void Hit(EnemyTarget&, const LargeValue& damage) const;
    void Hit(EnemyTarget& enemy) const { Hit(enemy, damage); }
    LargeValue DamageBy(PerkNumber) const;
    Vector3 WayTo(const SceneObject&) const;               // on the ground
    bool IsDown() const { return isDown; }

    void TakeTheField();                                   // from now on he can be attacked

    void OnSetup() override;
    void OnLevelGone() override;
    void OnWait(float battleSeconds) override;
    void OnStrike() override;
    void OnEnd() override;
    void Quieten() override {}  // he is heard until he has gone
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

    Vector3 start{0};      // across the road, height, metres before the hero
    float coming = 0, leaving = 0;  // battle seconds
    float lastHeroZ = 0, shownPace = -1;
    LargeValue health, maxHealth;
    Ref<UIHealthBar> bar;
    EnemyLook look;
    bool isDown = false, isOnField = false;
};
