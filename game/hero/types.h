// The kinds and states of the hero, his weapons and his training.
#pragma once
#include "engine/data/Fields.h"

/// Who a hit comes from.
enum class DamageOrigin { Protagonist, Ally, Zombie };
NAMES(DamageOrigin, Protagonist, Ally, Zombie)

/// Identifies a weapon everywhere: in saves, tables, alerts and events. A new weapon is a WeaponData, and needs no name here.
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

/// What a knack changes during the tap fever: see KnackData.
enum class KnackType { AttackSpeed, DamageReduction, ImprovedAttack, ExplodeAttack, ImprovedIncome };
NAMES(KnackType, AttackSpeed, DamageReduction, ImprovedAttack, ExplodeAttack, ImprovedIncome)

/// How far the training of a passive skill has come.
enum class SkillState { Locked, Available, Maxed };
NAMES(SkillState, Locked, Available, Maxed)

/// What training can teach: passive skills. Each has a PassiveSkillValues, an asset of the same name, which holds its two numbers X and Y;
/// fields that refer to the asset have that name, too. The texts in content/hero/training/texts.json say what each skill does.
/// The names are made of
///   what it is about: ATK attack, ATS attack speed, CRC critical hit, DMG damage, HLT health, HEA heals, REG regeneration, DGC dodge, STC stun,
///       SLW slow, KNB knockback, RGD reach, WEA weapon, MEL melee, RAN ranged, ALL allies (but ALL_HEA is all heals), FVR fever, BSS boss,
///       MON money, ING ingots, INC income, OFF income while away, TRA training, FOO food, SPP supply, CRD cards, EPC epic cards, END_MLT
///       the multiplier after a victory
///   when it counts: KLL after kills, TAP after taps, TIM after every so many, HRD_DEF after a wave, PUR after a purchase, BLW below some health
///   what it does: OBT gives, IMP, INR, INC and BON raise, RED lowers, MUL multiplies
enum class SkillType {
    PS_CRC_OBT, PS_CRC_INR, PS_CRC_DMG_INR, PS_ATK_IMP, PS_HLT_IMP, PS_INC_IMP, PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP,
    PS_ALL_RAN_ATK_IMP, PS_ALL_ATS_INR, PS_ALL_BSS_DMG_INR, PS_HLT_REG_OBT, PS_DGC_OBT, PS_ATK_TIM_HEA, PS_BSS_DMG_INR,
    PS_ALL_KLL_MON_BON, PS_EPC_CHC_INR, PS_BSS_MON_OBT, PS_TAP_MON, PS_ING_DRP_OBT, PS_ATS_IMP, PS_TRA_FOO_RED, PS_TRA_TIM_RED,
    PS_KLL_TIM_HEA, PS_ALL_HEA_INR, PS_BLW_DGC_INR, PS_BLW_CRC_INC, PS_BSS_ATK_TIM_DMG_MUL, PS_BLW_ATS_INR, PS_STC_OBT,
    PS_BLW_ALL_HEA_INR, PS_INS_INV, PS_HRD_DEF_HEA, PS_ATK_TIM_MON, PS_CRC_INR_PER_ALL, PS_HLT_OBT_PER_ALL, PS_FVR_ALL,
    PS_WEA_MEL_KNB_OBT, PS_WEA_MEL_ATK_IMP, PS_BLW_HLT_REG_OBT, PS_WEA_RAN_RGD_IMP, PS_WEA_RAN_ATS_IMP, PS_KLL_MON_BON,
    PS_BSS_KLL_ING_BON, PS_BLW_DMG_RED_OBT, PS_SLW_OBT, PS_UPG_PUR_HEA, PS_SPP_PUR_HLT_REG_OBT, PS_HLT_INR_PER_INC_UPG,
    PS_FVR_MON_PER_ATK, PS_ATK_INR_PER_INC_UPG, PS_OFF_INC_IMP, PS_INC_IMP_INR, PS_SPP_CRD_BON, PS_END_MLT_IMP,
    PS_OFF_INC_MLT_IMP, COUNT
};
NAMES(SkillType, PS_CRC_OBT, PS_CRC_INR, PS_CRC_DMG_INR, PS_ATK_IMP, PS_HLT_IMP, PS_INC_IMP, PS_ALL_ATK_IMP, PS_ALL_MEL_ATK_IMP,
      PS_ALL_RAN_ATK_IMP, PS_ALL_ATS_INR, PS_ALL_BSS_DMG_INR, PS_HLT_REG_OBT, PS_DGC_OBT, PS_ATK_TIM_HEA, PS_BSS_DMG_INR,
      PS_ALL_KLL_MON_BON, PS_EPC_CHC_INR, PS_BSS_MON_OBT, PS_TAP_MON, PS_ING_DRP_OBT, PS_ATS_IMP, PS_TRA_FOO_RED, PS_TRA_TIM_RED,
      PS_KLL_TIM_HEA, PS_ALL_HEA_INR, PS_BLW_DGC_INR, PS_BLW_CRC_INC, PS_BSS_ATK_TIM_DMG_MUL, PS_BLW_ATS_INR, PS_STC_OBT,
      PS_BLW_ALL_HEA_INR, PS_INS_INV, PS_HRD_DEF_HEA, PS_ATK_TIM_MON, PS_CRC_INR_PER_ALL, PS_HLT_OBT_PER_ALL, PS_FVR_ALL,
      PS_WEA_MEL_KNB_OBT, PS_WEA_MEL_ATK_IMP, PS_BLW_HLT_REG_OBT, PS_WEA_RAN_RGD_IMP, PS_WEA_RAN_ATS_IMP, PS_KLL_MON_BON,
      PS_BSS_KLL_ING_BON, PS_BLW_DMG_RED_OBT, PS_SLW_OBT, PS_UPG_PUR_HEA, PS_SPP_PUR_HLT_REG_OBT, PS_HLT_INR_PER_INC_UPG,
      PS_FVR_MON_PER_ATK, PS_ATK_INR_PER_INC_UPG, PS_OFF_INC_IMP, PS_INC_IMP_INR, PS_SPP_CRD_BON, PS_END_MLT_IMP,
      PS_OFF_INC_MLT_IMP, COUNT)
