/*
 * Works out what an expedition brings home and credits it to the player. Count goes through the
 * reward's entries, adds the bonuses of the team's allies and gathers experience, supplies and one
 * sum for each currency. Pay calls Count once and uses that single result for the wallets, the
 * supplies, the expedition's own record, the camp's experience and the tracking. It pays before it
 * marks the expedition as claimed, so a caller must make sure that the expedition is back and
 * unclaimed.
 */
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/Worker.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/run/Expedition.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/supplies/SupplyManager.h"
#include <fmt/ranges.h>

/// What the allies' bonuses add to an amount. "counts" says which bonuses apply.
template <class Counts>
static double GetBonus(const Expedition& expedition, double amount, Counts counts) {
    // Each share is taken from the plain amount, so bonuses add up and don't compound: 10 % and 20
    // % of 200 give 20 + 40 = 60.
    double bonus = 0;
    for (auto& worker : expedition.GetWorkers())
        if (counts(*worker->Bonus)) bonus += worker->Bonus->AmountExpedition * amount / 100;  // exact: 35 % of 100 is 35
    return bonus;
}

/// The number of supplies. A bonus adds at least one.
static int CountSupplies(const Expedition& expedition, const ExpeditionRewardData& reward) {
    double amount = reward.GetRewardAmount();
    double bonus = GetBonus(expedition, amount, [&](auto& ally) { return ally.HasRewardOrSupplyBonus(expedition.Place, reward); });
    // A bonus of 10 % on 4 supplies would be 0.4; it becomes 1 and the total 5. Without a bonus, 0
    // stays 0.
    if (bonus > 0 && bonus < 1) bonus = 1;
    return Saturate<int>(bonus + amount);
}

/// The amount of a currency, rounded down like the wallet panel does.
static double CountCurrency(const Expedition& expedition, const ExpeditionRewardData& reward) {
    double amount = reward.GetRewardAmount();
    double bonus = GetBonus(expedition, amount, [&](auto& ally) { return ally.ThisRewardHasCurrencyBonus(expedition.Place, reward); });
    // Rounded after adding: 10 with a bonus of 15 % is 11.5 and pays 11.
    return std::floor(bonus + amount);
}

static void Report(const GatherScreenData& found) {
    std::vector<std::string> types, names, amounts;
    for (auto& [currency, amount] : found.Resources.entries) {
        types.push_back("currency");
        names.push_back(Utility::ToSnakeCase(EnumName(currency)));
        amounts.push_back(EarnResourceInfoTrackSO::FormatAmount(amount));
    }
    if (found.Supplies > 0) {
        types.push_back("supply");
        names.push_back("supply");
        amounts.push_back(std::to_string(found.Supplies));
    }
    auto list = [](const std::vector<std::string>& entries) { return fmt::format("{}", fmt::join(entries, ",")); };
    // The lists run parallel, with one entry for each resource. Two supplies and no currency give
    // "supply", "supply", "0" and "2".
    AssetsBox::i()->earnTracker->Track(list(types), list(names), list(std::vector<std::string>(types.size(), "0")), list(amounts),
        "expedition_popup", "", "reward");
}

GatherScreenData ExpeditionClaim::Count(const Expedition& expedition) {
    const ExpeditionReward& reward = expedition.ExpeditionReward();
    double experience = reward.TotalExperience();
    experience += GetBonus(expedition, experience, [&](auto& ally) { return ally.HasCampXPBonus(expedition.Place); });
    GatherScreenData found{.Exp = float(experience)};
    for (auto& one : reward.Rewards) {
        if (one.RewardType == ExpeditionRewardType::Supply) {
            found.Supplies += CountSupplies(expedition, one);
            continue;
        }
        double& brought = found.Resources[one.PaidIn()];
        // Entries in the same currency are summed. If the sum overflows to infinity, min brings it
        // back to the largest finite double.
        brought = std::min(brought + CountCurrency(expedition, one), std::numeric_limits<double>::max());  // a wallet's maximum
    }
    return found;
}

GatherScreenData ExpeditionClaim::Pay(Expedition& expedition) {
    GatherScreenData found = Count(expedition);
    for (auto& [currency, amount] : found.Resources.entries) GameBoxHelper::GetCurrency(currency)->Earn(amount);
    if (found.Supplies > 0) SupplyManager::ReceiveSupplyRewards(found.Supplies);
    expedition.ClaimReward(found.Resources, float(found.Supplies));
    TheCamp().campLevel->EarnXP(found.Exp);  // last: a new level changes what the diaries record
    Report(found);
    return found;
}
