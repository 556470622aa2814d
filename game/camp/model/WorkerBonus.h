// What an ally is good at: one bonus in the camp, one on expeditions.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/camp/types.h"
#include <vector>

class ExpeditionReward;
struct ExpeditionRewardData;

class WorkerBonus : public ConfigAsset {
public:
    BonusCondition CampCondition = BonusCondition::Specific;
    std::string Building;  // if CampCondition is Specific: Place of the only building where the bonus counts
    ::BonusCampType BonusCampType = ::BonusCampType::Production;
    float Amount = 0;      // percent
    BonusCondition ExpeditionCondition = BonusCondition::Specific;
    std::vector<ExpeditionPlace> Places;  // if ExpeditionCondition is Specific: the ally's home, then what lies around it
    ::BonusExpeditionType BonusExpeditionType = ::BonusExpeditionType::Duration;
    float AmountExpedition = 0;  // percent

    bool CountsIn(const std::string& buildingPlace) const { return CampCondition == BonusCondition::All || Building == buildingPlace; }
    float GetPercentSurvivorCamp() const { return Amount / 100; }
    float GetMultiplierSurvivorCamp() const;  // below 1 for Pace: less time
    float GetMultiplierExpedition() const;    // below 1 for Duration

    bool HasDurationBonus(ExpeditionPlace) const;
    bool HasCampXPBonus(ExpeditionPlace) const;
    bool ThisRewardHasCurrencyBonus(ExpeditionPlace, const ExpeditionRewardData&) const;
    bool HasRewardOrSupplyBonus(ExpeditionPlace, const ExpeditionRewardData&) const;
    bool HasAnyBonus(ExpeditionPlace, const ExpeditionReward&) const;
    bool AddsOnlyASupply(ExpeditionPlace, const ExpeditionReward&) const;  // the bonus brings nothing there but one more supply

    FIELDS(WorkerBonus, ConfigAsset, CampCondition, Building, BonusCampType, Amount, ExpeditionCondition, Places, BonusExpeditionType,
           AmountExpedition)
    void FindMistakes(Mistakes&) const;

private:
    bool Qualifies(ExpeditionPlace) const;
};
