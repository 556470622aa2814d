// The kinds and states of the hero, his weapons and his training.
#pragma once
#include "engine/data/Fields.h"

/// Who a hit comes from.
enum class DamageOrigin { Protagonist, Ally, Zombie };
NAMES(DamageOrigin, Protagonist, Ally, Zombie)

/// A weapon's identity everywhere: in saves, tables, alerts and events.
enum class WeaponSet {
    Knife, BaseballBat, Pistol, WoodenAxe, MachinePistol, AssaultRifle, Katana, Sniper, Shotgun, MissileLauncher, BattleRifle,
    DrumGun, Bow, Crossbow, PulseGun, RotaryGun, Chainsaw, Flamethrower, Akimbo, LightBlade, Glooves, Axe, HistoricalRifle,
    Hammer, Bottle, BoStaff, RollingPin, HydraulicPipe, MufflerGun, Saw, RiftGun, SpearShield, DoubleKnife, Seringe,
    PirateSaber, Wand, Whip, WandProtagonist, SpearShieldProtagonist, WhipProtagonist, DoubleKnifeProtagonist,
    HydraulicPipeProtagonist
};
NAMES(WeaponSet, Knife, BaseballBat, Pistol, WoodenAxe, MachinePistol, AssaultRifle, Katana, Sniper, Shotgun, MissileLauncher,
      BattleRifle, DrumGun, Bow, Crossbow, PulseGun, RotaryGun, Chainsaw, Flamethrower, Akimbo, LightBlade, Glooves, Axe,
      HistoricalRifle, Hammer, Bottle, BoStaff, RollingPin, HydraulicPipe, MufflerGun, Saw, RiftGun, SpearShield, DoubleKnife,
      Seringe, PirateSaber, Wand, Whip, WandProtagonist, SpearShieldProtagonist, WhipProtagonist, DoubleKnifeProtagonist,
      HydraulicPipeProtagonist)

enum class WeaponType { Gun, Melee, Launcher, Shotgun };
NAMES(WeaponType, Gun, Melee, Launcher, Shotgun)

enum class AttackState { WaitIntro, Intro, Ready, Cooldown, Exit };
NAMES(AttackState, WaitIntro, Intro, Ready, Cooldown, Exit)

enum class PlayerState { Idle, Running, Attacking, Dead, Crate, Escaping };
NAMES(PlayerState, Idle, Running, Attacking, Dead, Crate, Escaping)

enum class HeroRank { A, S, SP };
NAMES(HeroRank, A, S, SP)
