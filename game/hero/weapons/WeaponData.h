// What designers say of a weapon: what it is, and how each of its attacks goes. Times are battle time.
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
    float Range = 10;           // in which the hero looks for a target
    float MultiplierDamageBoss = 1, MultiplierDamageEnemy = 1;
    bool DamageOverTime = false;            // it hits in ticks while it is aimed
    float DamageMultiplierPerTick = 1, TickInterval = 0.2f;
    bool BurnEffect = false;
    float BurnDamageMultiplierPerTick = 0.1f, BurnTickInterval = 0.5f;
    Ref<KV_PoolObject> BulletPool;
    float BulletSpeed = 50;
    float BlastRadius = 0;                  // of a shot that bursts: everybody so near to its end
    bool Penetrable = false;
    float PercentDamagePenetrable = 0.5f;   // of the damage, after the first target
    bool LoadingIntro = false;              // it must spin up first
    float TimeLoadingIntro = 0;
    bool RangeAttack = false;               // everybody in a cone
    float DistanceView = 3, AngleView = 90;
    bool ComboAttack = false;               // frenzy: each attack shortens the next wait
    float AttackCooldownDecrease = 0.1f, AttackCooldownMaximumReduction = 0.6f, FrenzyTimer = 0.5f;
    bool Throw = false;                     // it flies out and comes back
    float DistanceThrow = 8;
    static constexpr float secondsToCatch = 0.3f;  // and he throws again
    Ref<KV_SoundSet> AttackSFX;
    float TimeBetweenSounds = 0;

    float HitMultiplier() const { return DamageOverTime ? DamageMultiplierPerTick : DamageMultiplier; }
    /// Seconds until the next attack, at the height of a frenzy.
    float GetWait() const { return DamageOverTime ? TickInterval : AttackCooldown - (ComboAttack ? AttackCooldownMaximumReduction : 0); }
    /// How far it gets in the hand of somebody who sees so far.
    float GetReach(float sight) const { return RangeAttack ? DistanceView + std::max(0.f, sight - Range) : sight; }
    /// The factor of a stroke, or of the ticks of a second: so that a weapon isn't weak because it hits often.
    float StrokeMultiplier() const { return DamageOverTime ? DamageMultiplierPerTick / TickInterval : DamageMultiplier; }

    static constexpr Limit limits[] = {{"AttackCooldown", {0.01, 600}}, {"TickInterval", {0.01, 600}}, {"BurnTickInterval", {0.01, 600}}, {"Range", {0.1, 100}},
                                       {"DamageMultiplier", {0.001}}, {"BulletSpeed", {0.1}}, {"AngleView", {1, 360}}};
    FIELDS(AttackConfiguration, NoBase, AttackDelay, AttackCooldown, InstantlyKill, DamageMultiplier, Range,
           MultiplierDamageBoss, MultiplierDamageEnemy, DamageOverTime, DamageMultiplierPerTick, TickInterval, BurnEffect,
           BurnDamageMultiplierPerTick, BurnTickInterval, BulletPool, BulletSpeed, BlastRadius, Penetrable, PercentDamagePenetrable,
           LoadingIntro, TimeLoadingIntro, RangeAttack, DistanceView, AngleView, ComboAttack, AttackCooldownDecrease,
           AttackCooldownMaximumReduction, FrenzyTimer, Throw, DistanceThrow, AttackSFX, TimeBetweenSounds)
};

/// What a weapon does in somebody's hand, with all that he has learnt: as his pages show it, and as he fights.
struct WeaponStrength {
    LargeValue damage = 0;  // of a hit; where several attacks follow each other, on the average
    int hits = 1;           // of an attack, on one enemy
    float seconds = 1;      // between two attacks, as a player counts them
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
    bool Block = false;
    float BlockReduction = 0;
    bool MultipleAttack = false;
    ::AttackConfiguration AttackConfiguration;
    std::vector<::AttackConfiguration> AttackConfigurations;
    int AmountBullet = 1;  // pellets of a shotgun
    float Angle = 0;       // of their fan

    const ::AttackConfiguration& GetAttack(int index = 0) const;
    /// The pellets of one shot. The hero's each take the whole damage, an ally's share it.
    int Pellets() const { return Type == WeaponType::Shotgun ? std::max(1, AmountBullet) : 1; }
    int CountHits() const { return GetAttack().Throw ? 2 : Pellets(); }  // what was thrown hits on its way back, too
    int CountAttacks() const { return MultipleAttack ? std::max(1, int(AttackConfigurations.size())) : 1; }  // which follow each other
    float GetWait() const;  // between two of them, on the average, in battle seconds
    /// The wait gets shorter by a share of it; a twentieth always stays, however much quickens him.
    static float Shorten(float wait, float share) { return wait * (1 - std::min(share, mostHaste)); }
    static constexpr float mostHaste = 0.95f;

    FIELDS(WeaponData, ConfigAsset, Name, Weapon, Type, Rarity, Icon, Block, BlockReduction, MultipleAttack,
           AttackConfiguration, AttackConfigurations, AmountBullet, Angle)
    IDENTITY(Weapon)
    void FindMistakes(Mistakes&) const;
};
