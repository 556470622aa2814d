/*
 * Turns the service's reward texts into the game's types in two steps. TryConvert reads the names
 * and checks the amount; ToReward then makes the Reward that is shown or paid. ToRewards does the
 * first step for a list and drops what fails, so its result can be shorter than the input and
 * indices need not match.
 */
#include "game/economy/Reward.h"
#include "game/services/compensation/KV_CompensationReward.h"
#include "engine/data/EnumNames.h"
#include "engine/services/compensation/CompensationServer.h"
#include "engine/system/Log.h"
#include "game/core/library/Utility.h"

/// Finds an enumerator by its name, in upper or lower case, or by its number.
template <class Enum>
static std::optional<Enum> ParseName(const std::string& text) {
    // The number must be written as std::to_string writes it: "1" finds the enumerator of value 1,
    // "01" doesn't.
    for (auto& [name, number] : EnumNames<Enum>())
        if (Utility::ToUpper(name) == Utility::ToUpper(text) || text == std::to_string(number)) return Enum(number);
    return {};
}

bool KV_CompensationRewardMapper::CanGrant(const CompensationRewardData& data) {
    if (data.amount > 0) return true;
    Log::Warning("A compensation can't grant {} of {}", data.amount, data.rewardId);
    return false;
}

bool KV_CompensationRewardMapper::TryConvert(const CompensationRewardData& data, KV_CompensationReward& reward) {
    // Callers must go by the return value: after an unknown currency the reward is already filled
    // in, with Money.
    reward = {};
    if (Utility::IsBlank(data.rewardType)) return false;
    auto type = ParseName<KV_CompensationType>(data.rewardType);
    if (!type) {
        Log::Warning("Unknown compensation reward type: {}", data.rewardType);
        return false;
    }
    if (!CanGrant(data)) return false;
    reward = {*type, data.rewardId, Currency::Money, data.amount};
    if (*type != KV_CompensationType::Currency) return true;
    auto currency = ParseName<Currency>(data.rewardId);
    if (!currency) {
        Log::Warning("Unknown compensation currency id: {}", data.rewardId);
        return false;
    }
    reward.Currency = *currency;
    return true;
}

std::vector<KV_CompensationReward> KV_CompensationRewardMapper::ToRewards(std::span<const CompensationRewardData> list) {
    std::vector<KV_CompensationReward> rewards;
    for (auto& data : list)
        if (KV_CompensationReward reward; TryConvert(data, reward)) rewards.push_back(std::move(reward));
    return rewards;
}

Reward KV_CompensationReward::ToReward() const {
    // The enumerator's value is the index, so a new KV_CompensationType needs its entry here at
    // the same position.
    static constexpr RewardType types[] = {RewardType::Currency, RewardType::Supply, RewardType::PerkCrate};  // in the order of KV_CompensationType
    Reward reward;
    reward.RewardType = types[int(CompensationType)];
    reward.Currency = Currency == ::Currency::Lab ? ::Currency::Money : Currency;  // the service's "Lab" means money
    reward.Amount = Saturate<int>(Amount);  // whole
    reward.IsExact = true;
    return reward;
}
