// A weapon as designers describe it: what it is, and how each of its attacks goes. Times are battle seconds.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"
#include "game/core/numbers/LargeValue.h"
#include "game/economy/types.h"
#include "game/hero/HeroShared.h"

class KV_PoolObject;
class KV_SoundSet;
class Sprite;

struct AttackConfiguration {
    float AttackDelay = 0;      // from the beginning of the movement to the shot
    float AttackCooldown = 1;
    bool InstantlyKill = false;
    float DamageMultiplier = 1;
    float Range = 10;           // metres within which the carrier looks for a target
    float MultiplierDamageBoss = 1, MultiplierDamageEnemy = 1;
    bool DamageOverTime = false;            // it hits in ticks as long as there is a target, like a flamethrower
    float DamageMultiplierPerTick = 1, TickInterval = 0.2f;
    bool BurnEffect = false;
    float BurnDamageMultiplierPerTick = 0.1f, BurnTickInterval = 0.5f;
    Ref<KV_PoolObject> BulletPool;
    float BulletSpeed = 50;
    float BlastRadius = 0;                  // metres around the end of a shot that bursts: everybody there is hit
    bool Penetrable = false;
    float PercentDamagePenetrable = 0.5f;   // share of the damage that is left after the first target
    bool LoadingIntro = false;              // it must spin up first
    float TimeLoadingIntro = 0;
    bool RangeAttack = false;               // it hits everybody in a cone of these metres and degrees
    float DistanceView = 3, AngleView = 90;
    bool ComboAttack = false;               // frenzy: each attack shortens the next wait
    float AttackCooldownDecrease = 0.1f, AttackCooldownMaximumReduction = 0.6f, FrenzyTimer = 0.5f;
    bool Throw = false;                     // the weapon flies out and comes back
    float DistanceThrow = 8;
    static constexpr float secondsToCatch = 0.3f;  // between its return and the next throw
    Ref<KV_SoundSet> AttackSFX;
    float TimeBetweenSounds = 0;

    float HitMultiplier() const { return DamageOverTime ? DamageMultiplierPerTick : DamageMultiplier; }
    /// Seconds until the next attack, at the height of a frenzy.
    float GetWait() const { return DamageOverTime ? TickInterval : AttackCooldown - (ComboAttack ? AttackCooldownMaximumReduction : 0); }
    /// Metres that an attack reaches for a carrier who aims as far as `sight`.
    float GetReach(float sight) const { return RangeAttack ? DistanceView + std::max(0.f, sight - Range) : sight; }
    /// The damage factor of one stroke, or of one second of ticks: a skill that builds on it works as well with a weapon that ticks.
    float StrokeMultiplier() const { return DamageOverTime ? DamageMultiplierPerTick / TickInterval : DamageMultiplier; }

    static constexpr Limit limits[] = {{"AttackCooldown", {0.01, 600}}, {"TickInterval", {0.01, 600}}, {"BurnTickInterval", {0.01, 600}}, {"Range", {0.1, 100}},
                                       {"DamageMultiplier", {0.001}}, {"BulletSpeed", {0.1}}, {"AngleView", {1, 360}}};
    FIELDS(AttackConfiguration, NoBase, AttackDelay, AttackCooldown, InstantlyKill, DamageMultiplier, Range,
           MultiplierDamageBoss, MultiplierDamageEnemy, DamageOverTime, DamageMultiplierPerTick, TickInterval, BurnEffect,
           BurnDamageMultiplierPerTick, BurnTickInterval, BulletPool, BulletSpeed, BlastRadius, Penetrable, PercentDamagePenetrable,
           LoadingIntro, TimeLoadingIntro, RangeAttack, DistanceView, AngleView, ComboAttack, AttackCooldownDecrease,
           AttackCooldownMaximumReduction, FrenzyTimer, Throw, DistanceThrow, AttackSFX, TimeBetweenSounds)
};

/// How strong a weapon is in its carrier's hand, with all his skills. Screens show these numbers.
struct WeaponStrength {
    LargeValue damage = 0;  // of one hit; the average if the weapon has several attacks
    int hits = 1;           // of an attack, on one enemy
    float seconds = 1;      // between two attacks, as the player counts them: see InputConfiguration::AsCounted
    float reach = 0;        // metres

    LargeValue GetDPS() const { return damage * float(hits) / seconds; }
};

class WeaponData : public ConfigAsset {
public:
    LocalizedString Name;
    WeaponSet Weapon = WeaponSet::Pistol;
    WeaponType Type = WeaponType::Gun;
    ::Rarity Rarity = ::Rarity::Common;
    Ref<Sprite> Icon;
    bool Block = false;         // it protects the hero: each hit on him loses the share BlockReduction
    float BlockReduction = 0;
    bool MultipleAttack = false;  // it has several attacks, which take turns: AttackConfigurations instead of AttackConfiguration
    ::AttackConfiguration AttackConfiguration;
    std::vector<::AttackConfiguration> AttackConfigurations;
    int AmountBullet = 1;  // pellets of a shotgun
    float Angle = 0;       // degrees of their fan: see WeaponController::Deliver

    const ::AttackConfiguration& GetAttack(int index = 0) const;
    /// The pellets of one shot. Each of the hero's does the whole damage; those of an ally share it.
    int Pellets() const { return Type == WeaponType::Shotgun ? std::max(1, AmountBullet) : 1; }
    int CountHits() const { return GetAttack().Throw ? 2 : Pellets(); }  // a thrown weapon also hits on its way back
    int CountAttacks() const { return MultipleAttack ? std::max(1, int(AttackConfigurations.size())) : 1; }  // in turn
    float GetWait() const;  // average battle seconds between two attacks
    /// Shortens a wait by a share of it, but always leaves a twentieth, however high the bonuses.
    static float Shorten(float wait, float share) { return wait * (1 - std::min(share, mostHaste)); }
    static constexpr float mostHaste = 0.95f;

    FIELDS(WeaponData, ConfigAsset, Name, Weapon, Type, Rarity, Icon, Block, BlockReduction, MultipleAttack,
           AttackConfiguration, AttackConfigurations, AmountBullet, Angle)
    IDENTITY(Weapon)
    void FindMistakes(Mistakes&) const;
};
