/*
 * Turns gains of many kinds into one EarnInfo record each time and raises OnEarnResource with it.
 * Rewards and bought items go through TrackAll, where the overloads of TextOf and AmountOf supply
 * the words and the number for each gain; a single amount of a currency takes a shorter way. Both
 * ways end in the Track that takes strings, which puts the names into snake case and raises the
 * event. Nothing is kept between calls, so they need no order.
 */
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "game/allies/data/AllyData.h"
#include "game/core/library/Utility.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/HeroData.h"
#include "game/level/earnings/HelperIncomeKillZombie.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/store/choice/WieldedWeapon.h"
#include "game/store/products/IAPItem.h"

REGISTER(EarnResourceInfoTrackSO);

// Converts each name of a comma-separated list by itself and puts the commas back, so the number
// of entries stays the same, empty ones included.
static std::string EachInSnakeCase(std::string_view names) {
    std::string result;
    // For "A,B" end is 1 and then 3, while start goes 0, 2, 4, which ends the loop. The test is <=
    // so that an empty entry after a last comma is still visited.
    for (std::size_t start = 0; start <= names.size();) {
        std::size_t end = std::min(names.find(',', start), names.size());
        if (start > 0) result += ',';
        result += Utility::ToSnakeCase(names.substr(start, end - start));
        start = end + 1;
    }
    return result;
}

void EarnResourceInfoTrackSO::Track(std::string type, std::string_view name, std::string detail, std::string amount,
                                    std::string placement, std::string placementDetail, std::string reason) {
    // The record is filled with amount before detail, while the parameters have detail before
    // amount. Both are strings, so the compiler wouldn't notice a swap.
    OnEarnResource.Raise({std::move(type), EachInSnakeCase(name), std::move(amount), std::move(detail), std::move(placement),
                          std::move(placementDetail), std::move(reason)});
}

void EarnResourceInfoTrackSO::Track(Currency currency, double amount, std::string placement, std::string placementDetail,
                                    std::string reason) {
    Track("currency", EnumName(currency), "0", FormatAmount(amount), std::move(placement), std::move(placementDetail),
          std::move(reason));
}

/// How analytics describe a gain. Cards and allies have the detail "1", since they are of the first tier.
struct GainText {
    // A case of TextOf that gives only type and name leaves detail at "0" and amount empty, and
    // TrackAll then works out the amount.
    std::string type, name, detail = "0", amount = "";  // empty amount: the gain's own
};

static std::string NamesOfChallenges(const Reward& reward) {
    std::string names;
    for (auto& challenge : reward.challenges) names += (names.empty() ? "" : ",") + challenge->Name;
    return names;
}

// The names are not in snake case yet; that happens in EachInSnakeCase. A type without a case here
// gives an empty type and name with the detail "0", and TrackAll still adds its amount.
static GainText TextOf(const Reward& reward) {
    switch (reward.RewardType) {
        case RewardType::Currency: return {"currency", std::string(EnumName(reward.PaidIn()))};
        case RewardType::Boost: return {"boost", "random"};
        case RewardType::Supply: return {"supply", "supply"};
        case RewardType::WeaponCard: return {"weapon", std::string(EnumName(reward.Weapon)), "1"};
        case RewardType::ImproveStats: return {"improve_stats", std::string(EnumName(reward.Stat))};
        // The hero may be absent; its name is then empty, and the gain is reported all the same.
        case RewardType::Hero: return {"hero", reward.hero ? reward.hero->NameTrack : ""};
        case RewardType::ChallengeKey: return {"challenge_key", NamesOfChallenges(reward)};
        case RewardType::RandonWeapons:
        case RewardType::RandomWeaponsByRarity: return {"weapon", "random", "1"};
        case RewardType::RecruitByRarity: return {"ally", "random", "1"};
        case RewardType::RandomPerkByRarity: return {"perk", "random"};
        case RewardType::PerkCrate: return {"bank", "crate"};
        default: return {};
    }
}

static GainText TextOf(const IAPItem& item) {
    switch (item.ItemType) {
        case StoreTypeItem::Ally: return {"ally", item.AllyData ? item.AllyData->Name : "", "1"};
        case StoreTypeItem::Currency: return {"currency", std::string(EnumName(item.PaidIn()))};
        case StoreTypeItem::Hero: return {"hero", item.Hero ? item.Hero->NameTrack : ""};
        case StoreTypeItem::ChallengeKey: return {"challenge_key", std::string(EnumName(item.Challenge))};
        case StoreTypeItem::Boost:
        case StoreTypeItem::BoostSpeed2X: return {"boost", "boost"};
        case StoreTypeItem::NoAds: return {"no_ads", "no_ads"};
        case StoreTypeItem::Cards: return {"weapon", "random_weapon", "1"};
        case StoreTypeItem::TimedSupply: return {"timed_supply", "timed_supply"};
        case StoreTypeItem::HigherAlly: return {"ally", "ally", "1"};
        case StoreTypeItem::MoneyKillZombie: return {"currency", "money"};
        case StoreTypeItem::Supplies: return {"supply", "supply"};
        case StoreTypeItem::CampUpgrade: return {"camp_upgrade", "camp_upgrade"};
        case StoreTypeItem::PerseveranceStep: return {"perseverance_step", "step"};
        case StoreTypeItem::PremiumPass: return {"pass", "survivor_pass"};
        case StoreTypeItem::PerksCrate: return {"bank", "crate"};
        case StoreTypeItem::RandomCardPerk: return {"perk_card", "perk", "1"};
        case StoreTypeItem::WieldLegendary: return {"weapon", item.legendayWeapon ? std::string(EnumName(item.legendayWeapon->GetValue())) : "", "1"};
        // The detail is the tier of the ally to be cloned, unlike the fixed "1" of the other
        // allies.
        case StoreTypeItem::CloneAlly: return {"ally", item.AllyToCloneName(), item.AllyToCloneTier()};
        // The item brings its own texts. An amount given here replaces the one from AmountOf and
        // goes out as it stands, without FormatAmount.
        case StoreTypeItem::Event: return {item.earnInfo.Type, item.earnInfo.Name, item.earnInfo.Detail, item.earnInfo.Amount};
        default: return {};
    }
}

// Takes the same two steps as the events, TextOf and then snake case, so the result equals the
// name that analytics get for this reward.
std::string EarnResourceInfoTrackSO::GetNameReward(const Reward& reward) { return EachInSnakeCase(TextOf(reward).name); }

static double AmountOf(const Reward& reward) { return Worth::Today(reward); }
// If the item has a helper for money from kills, its own amount is only the input, and the
// helper's result is what gets reported.
static double AmountOf(const IAPItem& item) {
    return item.HelperMoneyKill ? item.HelperMoneyKill->GetAmount(float(item.Amount())) : item.Amount();
}

// Joins all gains into one event. A perk crate and a supply give the types "bank,supply", the
// names "crate,supply" and the details "0,0", with one amount for each. An empty span still raises
// an event, with empty lists. The template's body is in this file alone, where the two Track
// overloads below instantiate it.
template <class Gain>
void EarnResourceInfoTrackSO::TrackAll(std::span<const Gain> gains, std::string placement, std::string placementDetail,
                                       std::string reason) {
    std::string types, names, amounts, details;
    for (auto& one : gains) {
        // The first gain is recognized by its address, so the loop has to take the gains by
        // reference; a copy would have another address and get a comma in front.
        const char* comma = &one == gains.data() ? "" : ",";
        GainText gain = TextOf(one);
        types += comma + gain.type;
        names += comma + gain.name;
        details += comma + gain.detail;
        amounts += comma + (gain.amount.empty() ? FormatAmount(AmountOf(one)) : gain.amount);
    }
    Track(std::move(types), names, std::move(details), std::move(amounts), std::move(placement), std::move(placementDetail),
          std::move(reason));
}

void EarnResourceInfoTrackSO::Track(std::span<const Reward> rewards, std::string placement, std::string placementDetail,
                                    std::string reason) {
    TrackAll(rewards, std::move(placement), std::move(placementDetail), std::move(reason));
}
void EarnResourceInfoTrackSO::Track(std::span<const IAPItem> items, std::string placement, std::string placementDetail,
                                    std::string reason) {
    TrackAll(items, std::move(placement), std::move(placementDetail), std::move(reason));
}

// fmt writes the shortest text that reads back as the same double, and uses an exponent for very
// large and very small numbers. Text without an "e" is returned as it is, which includes "inf" and
// "nan".
std::string EarnResourceInfoTrackSO::FormatAmount(double amount) {
    std::string text = fmt::format("{}", amount);
    std::size_t exponent = text.find('e');
    if (exponent == text.npos) return text;

    // The sign is set aside so that zeros can be put in front of the digits: -1.5e-05 gives the
    // sign "-" and, once the dot is erased, the digits "15".
    std::string sign = text[0] == '-' ? "-" : "", digits = text.substr(sign.size(), exponent - sign.size());
    int point = std::atoi(text.c_str() + exponent + 1) + 1;  // one digit stands before it
    std::erase(digits, '.');
    // point says how many digits stand before the decimal point; at zero or less, zeros must come
    // between the point and the digits. For 1.5e-05 it is -4, which gives "0." + "0000" + "15".
    if (point <= 0) return sign + "0." + std::string(std::size_t(-point), '0') + digits;
    if (point < int(digits.size())) return sign + digits.insert(std::size_t(point), ".");
    // For 1e+20 point is 21 and there is one digit, so 20 zeros follow. The case above has taken
    // every point below the number of digits, so the unsigned subtraction can't wrap around.
    return sign + digits + std::string(std::size_t(point) - digits.size(), '0');
}
