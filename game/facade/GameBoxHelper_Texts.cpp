/*
 * Turns enumeration values, bonuses and durations into texts for the player. Most names go through
 * NameOf(), which builds the text from the value and replaces one without a name by a fallback.
 * City names are made from the enumeration's names instead, and building names come from the
 * game's content. The duration functions split a span into parts and choose the words by which
 * parts are present.
 */
#include "engine/data/Content.h"
#include "engine/text/EnumText.h"
#include "game/allies/types.h"
#include "game/camp/model/BuildingData.h"
#include "game/core/library/KV_Time.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/expeditions/types.h"
#include "game/progression/types.h"
#include "game/store/types.h"

/// The text for a value of an enumeration, or for "otherwise" if the value has no name.
template <TextKey kind, class Enum>
static std::string NameOf(Enum value, Enum otherwise) { return EnumText<kind>(EnumName(value).empty() ? otherwise : value); }

// ---- names

std::string GameBoxHelper::GetName(ExpeditionPlace place) {
    std::string name;
    for (char letter : EnumName(place)) {
        // Puts a blank before each capital but the first: "SaltLakeCity" becomes "Salt Lake City",
        // and "StLouis" becomes "St Louis".
        if (!name.empty() && letter >= 'A' && letter <= 'Z') name += ' ';
        name += letter;
    }
    return name;
}

std::string GameBoxHelper::GetName(ExpeditionRank rank) { return NameOf<"ExpeditionRank">(rank, ExpeditionRank::Black); }
std::string GameBoxHelper::GetName(ChallengeType type) { return NameOf<"Challenge">(type, ChallengeType::BossRush); }
std::string GameBoxHelper::GetName(Currency type) { return NameOf<"Currency">(type, Currency::Money); }
std::string GameBoxHelper::GetName(UpgradeType type) { return NameOf<"Upgrade">(type, UpgradeType::Health); }
std::string GameBoxHelper::GetName(Rarity rarity) { return NameOf<"Rarity">(rarity, Rarity::Legendary); }
// Converted by number, so both enumerations must keep the same numbers for the same rarities.
std::string GameBoxHelper::GetName(AllyRarity rarity) { return GetName(Rarity(rarity)); }
std::string GameBoxHelper::GetName(AllyType type) { return NameOf<"AllyType">(type, AllyType::Ranged); }
std::string GameBoxHelper::GetName(CampBuilding building) {
    // Searches all buildings; a kind without data gives an empty text.
    for (auto* one : Statics<Content>().All<BuildingData>()) if (one->Kind == building) return one->Name.Get();
    return "";
}

std::string GameBoxHelper::GetBoostName(BoostType boost) {
    switch (boost) {
        case BoostType::Autoclick: return "Boost.Autoclick"_text.Get();
        case BoostType::Damage: return "Boost.Damage"_text.Get();
        case BoostType::Income: return "Boost.Income"_text.Get();
        default: return "Boost.Speed"_text.Get();
    }
}

std::string GameBoxHelper::GetDetailText(StoreItemDetail detail) {
    // The value is its own fallback here, so one without a name isn't replaced by another detail.
    return detail == StoreItemDetail::None ? "" : NameOf<"StoreDetail">(detail, detail);
}

// ---- bonuses of workers

std::string GameBoxHelper::BonusText(BonusCampType type, float amount) {
    return EnumName(type).empty() ? "" : EnumText<"CampBonus">(type, amount);
}

std::string GameBoxHelper::GetExpeditionBonusText(const ExpeditionBonus& bonus) {
    return EnumName(bonus.type).empty() ? "NoBonus"_text.Get() : EnumText<"ExpeditionBonus">(bonus.type, bonus.amount);
}

std::string GameBoxHelper::GetExpeditionBonusesText(std::span<const ExpeditionBonus> bonuses) {
    using enum BonusExpeditionType;
    if (bonuses.empty()) return "NoBonus"_text.Get();
    std::string text;
    // This list fixes the order of the text, whatever the order of the input. Duration 10,
    // FoodReward 5 and Duration 20 give Duration 30, then FoodReward 5. A type has to be listed
    // here to be shown.
    for (auto type : {Duration, CampExp, Rewards, SupplyReward, FoodReward, MoneyReward, IngtosReward}) {
        float sum = 0;
        for (auto& bonus : bonuses) if (bonus.type == type) sum += bonus.amount;
        // Sums of 0 or less are left out, so bonuses that are all 0 give an empty text, not the
        // one for "no bonus".
        if (sum > 0) text += (text.empty() ? "" : " • ") + GetExpeditionBonusText({type, sum});
    }
    return text;
}

// ---- durations

std::string GameBoxHelper::TimeText(TimeSpan span) {
    auto two = [](int number) { return fmt::format("{:02}", number); };
    // Days and hours are totals, minutes and seconds are what remains. For 26 h 30 min "hours" is
    // 26, so the line for days takes span.Hours(), which is 2: 1, 02, 30.
    int days = int(span.TotalDays()), hours = int(span.TotalHours()), minutes = span.Minutes(), seconds = span.Seconds();
    if (days >= 1) return "Time.DHM"_text.Get(days, two(span.Hours()), two(minutes));
    // Below a day the total hours equal the remaining ones. 1 h 5 s gives 1, 00, 05, while exactly
    // 1 h falls through to the shorter text.
    if (hours >= 1 && (seconds > 0 || minutes > 0)) return "Time.HMS"_text.Get(hours, two(minutes), two(seconds));
    if (hours >= 1) return "Time.H"_text.Get(hours);
    // 0 and 1 second share the singular text.
    if (span.TotalMinutes() < 1) return seconds > 1 ? "Time.Seconds"_text.Get(two(seconds)) : "Time.Second"_text.Get(two(seconds));
    // Whole minutes are shown without seconds; 2 min 5 s goes on to the last line.
    if (seconds <= 0) return minutes >= 2 ? "Time.Minutes"_text.Get(two(minutes)) : "Time.Minute"_text.Get(two(minutes));
    return "Time.MS"_text.Get(two(minutes), two(seconds));
}

std::string GameBoxHelper::SimpleTimeText(TimeSpan span, std::string_view format) {
    std::string text;
    // Parts are joined by a blank, and those that are 0 are never added, so nothing has to be
    // trimmed.
    auto add = [&](auto words, int number) { text += (text.empty() ? "" : " ") + words.Get(NumberText(number, format)); };
    int days = int(span.TotalDays()), hours = span.Hours(), minutes = span.Minutes(), seconds = span.Seconds();
    if (days >= 1) add("Time.D"_text, days);
    if (hours > 0) add("Time.H"_text, hours);
    if (minutes > 0) add("Time.M"_text, minutes);
    // Seconds are dropped from one day on, and also when they would follow hours directly: 2 h 0
    // min 5 s shows just the hours, but 2 h 5 min 7 s shows all three. A span below one second
    // gives an empty text.
    if (days < 1 && seconds >= 1 && (minutes >= 1 || hours <= 0)) add("Time.S"_text, seconds);
    return text;
}

std::string GameBoxHelper::TimeText(const KV_Time& time) { return TimeText(time.GetTimeSpan()); }
std::string GameBoxHelper::SimpleTimeText(const KV_Time& time, std::string_view format) {
    return SimpleTimeText(time.GetTimeSpan(), format);
}
