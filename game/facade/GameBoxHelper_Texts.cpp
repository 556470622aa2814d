#include "engine/data/Content.h"
#include "engine/text/Texts.h"
#include "game/allies/types.h"
#include "game/camp/model/BuildingData.h"
#include "game/core/library/KV_Time.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/expeditions/types.h"
#include "game/progression/types.h"
#include "game/store/types.h"

template <class... Values>
static std::string GameText(std::string_view key, const Values&... values) {
    return FillText(Statics<Texts>().Get(key), values...);
}

/// "Rarity.Epic", and what stands for a value that has no name of its own.
template <class Enum>
static std::string NameOf(std::string_view kind, Enum value, Enum otherwise) {
    auto name = EnumName(value);
    return GameText(fmt::format("{}.{}", kind, name.empty() ? EnumName(otherwise) : name));
}

// ---- names

std::string GameBoxHelper::GetName(ExpeditionPlace place) {
    std::string name;
    for (char letter : EnumName(place)) {
        if (!name.empty() && letter >= 'A' && letter <= 'Z') name += ' ';
        name += letter;
    }
    return name;
}

std::string GameBoxHelper::GetName(ExpeditionRank rank) { return NameOf("ExpeditionRank", rank, ExpeditionRank::Black); }
std::string GameBoxHelper::GetName(ChallengeType type) { return NameOf("Challenge", type, ChallengeType::BossRush); }
std::string GameBoxHelper::GetName(UpgradeType type) { return NameOf("Upgrade", type, UpgradeType::Health); }
std::string GameBoxHelper::GetName(Rarity rarity) { return NameOf("Rarity", rarity, Rarity::Legendary); }
std::string GameBoxHelper::GetName(AllyRarity rarity) { return GetName(Rarity(rarity)); }
std::string GameBoxHelper::GetName(AllyType type) { return NameOf("AllyType", type, AllyType::Ranged); }
std::string GameBoxHelper::GetName(CampBuilding building) {
    for (auto* one : Statics<Content>().All<BuildingData>()) if (one->Kind == building) return one->Name.Get();
    return "";
}

std::string GameBoxHelper::GetName(Currency type) {
    switch (type) {
        case Currency::Ingot: return GameText("Currency.Premium");
        case Currency::Coupon: return GameText("Currency.Coupon");
        case Currency::Food: return "Food";
        default: return GameText("Currency.Coin");  // the camp's currencies too
    }
}

std::string GameBoxHelper::GetBoostName(BoostType boost) {
    switch (boost) {
        case BoostType::Autoclick: return GameText("Boost.Autoclick");
        case BoostType::Damage: return GameText("Boost.Damage");
        case BoostType::Income: return GameText("Boost.Income");
        default: return GameText("Boost.Speed");
    }
}

std::string GameBoxHelper::GetDetailText(StoreItemDetail detail) {
    return detail == StoreItemDetail::None ? "" : NameOf("StoreDetail", detail, detail);
}

// ---- bonuses of workers

std::string GameBoxHelper::BonusText(BonusCampType type, float amount) {
    auto name = EnumName(type);
    return name.empty() ? "" : GameText(fmt::format("CampBonus.{}", name), amount);
}

std::string GameBoxHelper::GetExpeditionBonusText(const ExpeditionBonus& bonus) {
    auto name = EnumName(bonus.type);
    return name.empty() ? GameText("NoBonus") : GameText(fmt::format("ExpeditionBonus.{}", name), bonus.amount);
}

std::string GameBoxHelper::GetExpeditionBonusesText(std::span<const ExpeditionBonus> bonuses) {
    using enum BonusExpeditionType;
    if (bonuses.empty()) return GameText("NoBonus");
    std::string text;
    for (auto type : {Duration, CampExp, Rewards, SupplyReward, FoodReward, MoneyReward, IngtosReward}) {
        float sum = 0;
        for (auto& bonus : bonuses) if (bonus.type == type) sum += bonus.amount;
        if (sum > 0) text += (text.empty() ? "" : " • ") + GetExpeditionBonusText({type, sum});
    }
    return text;
}

// ---- durations

std::string GameBoxHelper::TimeText(TimeSpan span) {
    auto two = [](int number) { return fmt::format("{:02}", number); };
    int days = int(span.TotalDays()), hours = int(span.TotalHours()), minutes = span.Minutes(), seconds = span.Seconds();
    if (days >= 1) return GameText("Time.DHM", days, two(span.Hours()), two(minutes));
    if (hours >= 1 && (seconds > 0 || minutes > 0)) return GameText("Time.HMS", hours, two(minutes), two(seconds));
    if (hours >= 1) return GameText("Time.H", hours);
    if (span.TotalMinutes() < 1) return GameText(seconds > 1 ? "Time.Seconds" : "Time.Second", two(seconds));
    if (seconds <= 0) return GameText(minutes >= 2 ? "Time.Minutes" : "Time.Minute", two(minutes));
    return GameText("Time.MS", two(minutes), two(seconds));
}

std::string GameBoxHelper::SimpleTimeText(TimeSpan span, std::string_view format) {
    std::string text;
    auto add = [&](std::string_view key, int number) {
        text += (text.empty() ? "" : " ") + GameText(key, NumberText(number, format));
    };
    int days = int(span.TotalDays()), hours = span.Hours(), minutes = span.Minutes(), seconds = span.Seconds();
    if (days >= 1) add("Time.D", days);
    if (hours > 0) add("Time.H", hours);
    if (minutes > 0) add("Time.M", minutes);
    if (days < 1 && seconds >= 1 && (minutes >= 1 || hours <= 0)) add("Time.S", seconds);
    return text;
}

std::string GameBoxHelper::TimeText(const KV_Time& time) { return TimeText(time.GetTimeSpan()); }
std::string GameBoxHelper::SimpleTimeText(const KV_Time& time, std::string_view format) {
    return SimpleTimeText(time.GetTimeSpan(), format);
}
