/*
 * Multiplies a reward's amounts and experience by factors of the camp level that the reward itself
 * refers to. IsValid checks these references, which the other methods use without a test.
 */
#include "game/expeditions/data/ExpeditionReward.h"
#include "engine/data/Registry.h"
#include "engine/object/Math.h"
#include "game/camp/model/CampLevel.h"

REGISTER(ExpeditionReward);

double ExpeditionRewardData::GetRewardAmount() const {
    if (RewardType == ExpeditionRewardType::Supply) return Amount;
    // Rounds down: a factor of 1.5 on 3 gives 4.
    return std::floor(CampLevel->GetMultiplierExpedition(Currency) * Amount);
}

float ExpeditionReward::TotalExperience() const { return CampExperience * CampLevel->GetMultiplierExpeditionExperience(); }

bool ExpeditionReward::IsValid() const {
    return CampLevel && std::isfinite(CampExperience) && CampExperience >= 0 && std::ranges::all_of(Rewards, [](auto& reward) {
        bool isKnown = !EnumName(reward.RewardType).empty() && !EnumName(reward.Currency).empty();
        // Supplies may lack a camp level, since GetRewardAmount returns before using it.
        return isKnown && reward.Amount >= 0 && (reward.RewardType == ExpeditionRewardType::Supply || reward.CampLevel);
    });
}
