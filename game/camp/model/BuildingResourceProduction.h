// What a building produces, and how fast. Time passes in ticks: only whole ones count.
//   Resource: the storage grows with the level, and is full after twelve hours.
//   Pace: each tick brings the same, which is all that the storage holds; ticks grow shorter with the level.
#pragma once
#include "game/camp/types.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/rewards/AwardCustomFormula.h"
#include "game/economy/types.h"

class TotalIncomePerKill;

class BuildingResourceProduction : public ConfigAsset {
public:
    static constexpr float secondsToFill = 43200;

    Currency Resource = Currency::Money;
    ::UpgradeProductionType UpgradeProductionType = ::UpgradeProductionType::Resource;
    Ref<AwardCustomFormula> FormulaStorage;  // Resource
    float Production = 0;                    // Pace
    KV_Time Pace;                            // Resource
    Ref<AwardCustomFormula> FormulaPace;     // Pace: seconds
    Ref<TotalIncomePerKill> CountedInKills;  // money is worth less with each level of the road: what is counted, stored and saved are kills

    bool IsByPace() const { return UpgradeProductionType == ::UpgradeProductionType::Pace; }
    float GetMaxStorage(int level) const;
    float GetPace(int level, float bonusPace) const;           // seconds of a tick
    float GetProduction(int level, float bonusStorage) const;  // of a tick (Pace), or of a second (Resource)
    double GetAmount(float counted) const;                     // of the resource, at present

    FIELDS(BuildingResourceProduction, ConfigAsset, Resource, UpgradeProductionType, FormulaStorage, Production, Pace, FormulaPace, CountedInKills)
    void FindMistakes(Mistakes&) const;
};
