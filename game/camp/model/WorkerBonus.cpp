#include "game/camp/model/WorkerBonus.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/expeditions/ExpeditionReward.h"

REGISTER(WorkerBonus);

using enum BonusExpeditionType;

void WorkerBonus::FindMistakes(Mistakes& mistakes) const {
    std::vector<std::string> places;
    for (auto* building : Statics<Content>().All<BuildingData>()) places.push_back(building->Place);
    if (CampCondition == BonusCondition::Specific && !Contains(places, Building))
        mistakes.Add("Building", fmt::format("no building has the Place \"{}\"{}", Building, DidYouMean(Building, places)));
    if (ExpeditionCondition == BonusCondition::Specific && Places.empty())
        mistakes.Add("Places", "he helps on no expedition: name his home, or set ExpeditionCondition to All");
    if (BonusCampType == BonusCampType::Pace && Amount >= 100) mistakes.Add("Amount", "100 percent less time is none at all");
    if (BonusExpeditionType == Duration && AmountExpedition >= 100) mistakes.Add("AmountExpedition", "100 percent less time is none at all");
}

float WorkerBonus::GetMultiplierSurvivorCamp() const {
    return BonusCampType == BonusCampType::Pace ? 1 - Amount / 100 : 1 + Amount / 100;
}

float WorkerBonus::GetMultiplierExpedition() const {
    return BonusExpeditionType == Duration ? 1 - AmountExpedition / 100 : 1 + AmountExpedition / 100;
}

bool WorkerBonus::Qualifies(ExpeditionPlace place) const { return ExpeditionCondition == BonusCondition::All || Contains(Places, place); }
bool WorkerBonus::HasDurationBonus(ExpeditionPlace place) const { return BonusExpeditionType == Duration && Qualifies(place); }
/// Experience is of no use at the camp's last level.
bool WorkerBonus::HasCampXPBonus(ExpeditionPlace place) const {
    return (BonusExpeditionType == Rewards || BonusExpeditionType == CampExp) && Qualifies(place) && !TheCamp().campLevel->IsMaxed();
}

bool WorkerBonus::ThisRewardHasCurrencyBonus(ExpeditionPlace place, const ExpeditionRewardData& reward) const {
    if (reward.RewardType != ExpeditionRewardType::Currency || !Qualifies(place)) return false;
    switch (BonusExpeditionType) {
        case Rewards: return true;
        case MoneyReward: return reward.PaidIn() == Currency::Money;
        case IngtosReward: return reward.PaidIn() == Currency::Ingot;
        case FoodReward: return reward.PaidIn() == Currency::Food;
        default: return false;
    }
}

/// Any bonus that counts at this place also brings supplies. A SupplyReward bonus brings nothing else.
bool WorkerBonus::HasRewardOrSupplyBonus(ExpeditionPlace place, const ExpeditionRewardData& reward) const {
    return Qualifies(place) && (BonusExpeditionType != SupplyReward || reward.RewardType == ExpeditionRewardType::Supply);
}

/// Only what the expedition offers counts: a bonus on money is none where there is no money.
bool WorkerBonus::HasAnyBonus(ExpeditionPlace place, const ExpeditionReward& reward) const {
    auto addsCurrency = [&](auto& one) { return ThisRewardHasCurrencyBonus(place, one); };
    return std::ranges::any_of(reward.Rewards, addsCurrency) || HasCampXPBonus(place) || HasDurationBonus(place) || AddsOnlyASupply(place, reward);
}

bool WorkerBonus::AddsOnlyASupply(ExpeditionPlace place, const ExpeditionReward& reward) const {
    auto addsSupply = [&](auto& one) { return one.RewardType == ExpeditionRewardType::Supply && HasRewardOrSupplyBonus(place, one); };
    auto addsCurrency = [&](auto& one) { return ThisRewardHasCurrencyBonus(place, one); };
    if (HasCampXPBonus(place) || HasDurationBonus(place)) return false;
    return std::ranges::any_of(reward.Rewards, addsSupply) && std::ranges::none_of(reward.Rewards, addsCurrency);
}
