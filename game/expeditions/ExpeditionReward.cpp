/*
 * Computes what an expedition's reward is worth. An entry's base amount is first exchanged into
 * the currency it is paid in and then multiplied by the camp level's factor for that currency;
 * nothing is stored, so each call reflects the camp's present level.
 */
#include "game/expeditions/ExpeditionReward.h"
#include "engine/data/Registry.h"
#include "engine/object/Math.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/economy/rewards/Worth.h"

REGISTER(ExpeditionReward);

/// Adds a tiny share before rounding down, since the multiplier is a float: 1.15 times 100 must be 115, not 114.
double ExpeditionRewardData::GetRewardAmount() const {
    // Supplies are counted in pieces: neither exchanged nor multiplied.
    if (RewardType == ExpeditionRewardType::Supply) return Amount;
    constexpr double crumb = 1e-7;
    // The multiplier below must belong to the currency that is paid, not to the configured one.
    auto [paid, amount] = Worth::Exchange(Currency, Amount);
    // An infinite product is cut to the largest finite double.
    return std::min(std::floor(TheCamp().campLevel->GetMultiplierExpedition(paid) * amount * (1 + crumb)), std::numeric_limits<double>::max());
}

::Currency ExpeditionRewardData::PaidIn() const { return Worth::Exchange(Currency, Amount).first; }

float ExpeditionReward::TotalExperience() const { return CampExperience * TheCamp().campLevel->GetMultiplierExpeditionExperience(); }

bool ExpeditionReward::IsValid() const {
    // Refuses NaN and infinity too; an empty list of rewards passes.
    return std::isfinite(CampExperience) && CampExperience >= 0 && std::ranges::all_of(Rewards, [](auto& reward) {
        return !EnumName(reward.RewardType).empty() && !EnumName(reward.Currency).empty() && reward.Amount >= 0;
    });
}
