#include "game/expeditions/data/ExpeditionReward.h"
#include "engine/data/Registry.h"
#include "engine/object/Math.h"
#include "game/camp/model/CampLevel.h"

REGISTER(ExpeditionReward);

int ExpeditionRewardData::GetRewardAmount() const {
    if (RewardType == ExpeditionRewardType::Supply) return Amount;
    return Saturate<int>(CampLevel->GetMultiplierExpedition(Currency) * float(Amount));
}

float ExpeditionReward::TotalExperience() const { return CampExperience * CampLevel->GetMultiplierExpeditionExperience(); }
