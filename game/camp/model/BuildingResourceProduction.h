// What a building produces, and how fast. Time passes in ticks, of which only whole ones count. What grows with the building's level
// follows from UpgradeProductionType:
//   Resource: the storage, which is full after twelve hours.
//   Pace: the speed. Each tick brings the same, which is all that the storage holds; ticks grow shorter with the level.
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
    Ref<AwardCustomFormula> FormulaStorage;  // for Resource
    float Production = 0;                    // for Pace: amount of a tick
    KV_Time Pace;                            // for Resource: length of a tick
    Ref<AwardCustomFormula> FormulaPace;     // for Pace: seconds of a tick
    Ref<TotalIncomePerKill> CountedInKills;  // set for money, whose worth falls with the road's level: amounts are counted in kills

    bool IsByPace() const { return UpgradeProductionType == ::UpgradeProductionType::Pace; }
    float GetMaxStorage(int level) const;
    float GetPace(int level, float bonusPace) const;           // seconds of a tick
    float GetProduction(int level, float bonusStorage) const;  // amount of a tick (Pace), or of a second (Resource)
    double GetAmount(float counted) const;                     // converts a counted amount into the resource, at its present worth

    FIELDS(BuildingResourceProduction, ConfigAsset, Resource, UpgradeProductionType, FormulaStorage, Production, Pace, FormulaPace, CountedInKills)
    void FindMistakes(Mistakes&) const;
};
