// What a rewarded video can be watched for, and which kind of player watches it.
#pragma once
#include "engine/data/Fields.h"

enum class RewardRequest {
    RangedAlly, MeleeAlly, DamageButton, HealthButton, IncomeButton, Speed2XBoost, AutoClickerBoost, DamageBoost, IncomeBoost,
    AllyBoost, MultiplyLevelCompleteAward, MultiplyOfflineIncome, ExtraTier, ExtraTier2, SupplyButton, ClaimMission,
    StoreDailyFree, MultiplyCrate, AudioFever, ExtraTier3, Slot, SlotRanged, BossRushAccess, BankStormAccess,
    CampLiberationAccess, TrainingReduction, BuildingReduction, CampBoost, ExpeditionReduce, CampReduce, DamageReductionBoost,
    AlliesDamageBoost, MultiplyChallengeCompleteAward, PerseveranceStep2, PerseveranceStep5, PerseveranceStep8,
    PerseveranceStep11, WheelOfFortune, ExtraAccessesTrainDetour, ClaimMissionAcumulation, AddBenchRow, PerkCrateButton,
    PerksBoost, StoreDailyFreeRadio, GetTokeSlotMachine
};
NAMES(RewardRequest, RangedAlly, MeleeAlly, DamageButton, HealthButton, IncomeButton, Speed2XBoost, AutoClickerBoost,
      DamageBoost, IncomeBoost, AllyBoost, MultiplyLevelCompleteAward, MultiplyOfflineIncome, ExtraTier, ExtraTier2,
      SupplyButton, ClaimMission, StoreDailyFree, MultiplyCrate, AudioFever, ExtraTier3, Slot, SlotRanged, BossRushAccess,
      BankStormAccess, CampLiberationAccess, TrainingReduction, BuildingReduction, CampBoost, ExpeditionReduce, CampReduce,
      DamageReductionBoost, AlliesDamageBoost, MultiplyChallengeCompleteAward, PerseveranceStep2, PerseveranceStep5,
      PerseveranceStep8, PerseveranceStep11, WheelOfFortune, ExtraAccessesTrainDetour, ClaimMissionAcumulation, AddBenchRow,
      PerkCrateButton, PerksBoost, StoreDailyFreeRadio, GetTokeSlotMachine)

enum class UserType { COMMOM, Partner };
NAMES(UserType, COMMOM, Partner)
