#include "app/record/Books.h"
#include "engine/object/World.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/time/Time.h"
#include "game/ads/AdsBoard.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/types.h"
#include "game/level/BattleBoard.h"
#include "game/save/SavedValues.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include "game/tutorial/player/TutorialPlayer.h"
#include <fmt/ranges.h>
#include <algorithm>
#include <cstdio>
#include <sstream>

/// Whether a saved value is something that players pay for. The others only count, remind, or wait for a time.
static bool IsGood(std::string_view key) {
    static constexpr std::string_view others[] = {
        "Alerts.", "DailyMissions.Missions", "WeeklyMissions.Missions", "SlotMachine.Missions", "SurvivorPass.Missions",
        "Quests.Progress", "Quests.Completed", "SAVE_", "DESIGN_EVENTS", "PlayerConfigs.", "RewardsVideo.", "Store.RecentTransactions",
        "Store.AmountConsumables", "Subscription.VIP_IAP_Triggered", "LevelMultiplier.Watched", "simulated_clock", "cumulative_Timer"};
    return !key.ends_with('-') && std::ranges::none_of(others, [&](auto other) { return key.starts_with(other); });
}

/// Whether a payment may rightly bring nothing: a wait may be over by itself when the video that shortens it ends.
bool Books::MayBeForNothing() const {
    return std::ranges::any_of(entry.reasons, [](auto& reason) { return reason.what == "video" && reason.place.ends_with("_reduction"); });
}

// ---- what is saved

static constexpr const char *purses = "KV_currency_", *levelKey = "kv_current_level";

/// The saved progress as it would be if the game were killed now.
static Books::Saved ReadSaved() {
    auto& file = Statics<PreferenceFile>();
    if (file.beforeCommit) file.beforeCommit();
    auto all = Preferences::Hidden().GetAll();
    all.merge(Preferences::Plain().GetAll());
    return all;
}

static PreferenceValue Find(const Books::Saved& saved, const std::string& key) {
    auto found = saved.find(key);
    return found == saved.end() ? PreferenceValue() : found->second;
}

/// The currency that a reported name such as "+ingot" means: "Ingot". Empty if it isn't a currency.
static std::string PurseOf(std::string_view told) {
    for (auto* purse : KV_Currency::All())
        if (Utility::ToSnakeCase(purse->name) == told.substr(1)) return purse->name;
    return "";
}

static double FindNumber(const Books::Saved& saved, const std::string& key) {
    PreferenceValue value = Find(saved, key);
    if (auto* whole = std::get_if<std::int64_t>(&value)) return double(*whole);
    auto* number = std::get_if<double>(&value);
    return number ? *number : 0;
}

/// Reads the values of a KV_SaveGroup; nothing for a single value.
static std::optional<SavedValues> ReadGroup(const PreferenceValue& value) {
    auto* text = std::get_if<std::string>(&value);
    return text && text->starts_with("{") ? std::optional<SavedValues>(*text) : std::nullopt;
}

/// The names of all saved values that have changed: "Weapons.Cards", and for currencies with a sign: "KV_currency_Ingot+".
Books::Names Books::FindChanges(const Saved& now) const {
    Names changes;
    auto compare = [&](const std::string& name) {
        PreferenceValue was = Find(before, name), is = Find(now, name);
        if (was == is) return;
        auto old = ReadGroup(was), group = ReadGroup(is);
        if (name.starts_with(purses)) changes.insert(name + (FindNumber(now, name) > FindNumber(before, name) ? "+" : "-"));
        else if (!old && !group) changes.insert(name);
        for (auto* one : {&old, &group})
            for (auto key : *one ? (*one)->GetKeys() : std::vector<std::string_view>())
                if (!old || !group || old->GetJson(key) != group->GetJson(key)) changes.insert(fmt::format("{}.{}", name, key));
    };
    for (auto& [name, _] : now) compare(name);
    for (auto& [name, _] : before) compare(name);
    return changes;
}

// ---- what happens

std::string Books::Reason::GetText() const { return fmt::format("{}/{}/{}/{}", what, why, place, detail); }

/// Drops the numbers of levels and quests, whose rewards are all of the same kind.
static std::string WithoutNumbers(std::string text) {
    std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
    return text;
}

/// Adds what the game reports as earned or spent to the present entry. Names and amounts can be lists, separated by commas.
template <class Info>
void Books::Note(const Info& info, int sign) {
    entry.reasons.push_back({(sign > 0 ? "+" : "-") + info.Name, info.Reason, info.Placement, info.PlacementDetail});
    std::istringstream names(info.Name), amounts(info.Amount);
    for (std::string name, amount; std::getline(names, name, ',') && std::getline(amounts, amount, ',');) entry.told[name] += sign * std::atof(amount.c_str());
}

void Books::Open(std::string name) {
    game = std::move(name);
    auto pay = [this](const char* what, const std::string& place) { entry.isPaid = true; entry.reasons.push_back({what, "", place, ""}); };
    for (auto* purse : KV_Currency::All()) purse->SpentEvent.Register(this, [this](double amount) { entry.isPaid |= amount > 0; });
    TheAds().videoWatched->Register(this, [pay](const std::string& place) { pay("video", place); });
    TheStore().purchases->PurchaseComplete.Register(this, [pay](const StoreProduct& product) { pay("product", product.id); });
    AssetsBox::i()->spendTracker->OnSpendResource.Register(this, [this](const SpendInfo& info) { Note(info, -1); });
    AssetsBox::i()->earnTracker->OnEarnResource.Register(this, [this](const EarnInfo& info) { Note(info, 1); });
    entry = {};
}

void Books::Skip() { before = ReadSaved(); entry = {}; }

void Books::Blame(const std::string& what) {
    faults.push_back(fmt::format("{}: {}: {}; changed: {}", entry.when, what, KindOf(entry.reasons, true), fmt::join(entry.changed, " ")));
}

/// Finds a reward that was paid twice in one frame: the same currency for the same reason. "camp_level_3" and "camp_level_4" are
/// two reasons, and so are two allies of the collection.
void Books::CheckTwice() {
    for (auto one = entry.reasons.begin(); one != entry.reasons.end(); ++one)
        for (auto other = entry.reasons.begin(); other != one; ++other) {
            bool isAlike = one->what == other->what && one->place == other->place && entry.changed.contains(purses + PurseOf(one->what) + "+");
            bool isAnother = one->place == "ally_collection" || WithoutNumbers(one->detail) == WithoutNumbers(other->detail);
            if (isAlike && (one->detail == other->detail || !isAnother)) return Blame("paid twice");
        }
}

/// Whether a tutorial is running, which may give the player what it asks for without reporting that.
static bool IsTaught() { return !TheWorld().FindAll<TutorialPlayer>([](auto& one) { return bool(one.CurrentStep()); }).empty(); }

/// Finds currencies that shrank without a payment, or changed by another amount than was reported. The latter isn't checked for
/// money: every hit earns some, and large sums are rounded.
void Books::CheckPurses(const Saved& now) {
    for (auto* purse : KV_Currency::All()) {
        const std::string key = purses + purse->name;
        double change = FindNumber(now, key) - FindNumber(before, key);
        double told = entry.told[Utility::ToSnakeCase(purse->name)], allowed = 0.01 + std::abs(told) * 1e-5;
        bool differs = std::abs(change - told) > allowed && !(told == 0 && IsTaught());
        if (change < -allowed && !entry.isPaid) Blame(fmt::format("{} {} are gone", -change, purse->name));
        else if (purse->Kind != Currency::Money && differs) Blame(fmt::format("{} {} were reported, and {} came", told, purse->name, change));
    }
}

void Books::Look() {
    Saved now = ReadSaved();
    if (now != before || entry.isPaid) {
        entry.when = fmt::format("{}, {:.2f} s", game, Time::Unscaled());
        entry.changed = FindChanges(now);
        if (entry.told["money"] <= 0) entry.changed.erase(purses + std::string("Money+"));  // from enemies that fell meanwhile
        CheckPurses(now);
        CheckTwice();
        if (FindNumber(now, levelKey) < FindNumber(before, levelKey)) Blame("a level is lost");
        if (entry.isPaid && std::ranges::none_of(entry.changed, IsGood) && !MayBeForNothing()) Blame("paid for nothing");
        if (!entry.reasons.empty()) entries.push_back(std::move(entry));
    }
    before = std::move(now);
    entry = {};
}

// ---- what is usual

/// The kind of an entry: its reasons without their numbers. If not exact, also without the names of the things, which puts more
/// entries together: "+*/reward/camp_reward/camp_level_".
std::string Books::KindOf(std::vector<Reason> reasons, bool isExact) {
    Names kinds;
    for (auto& reason : reasons) {
        if (!isExact) reason.what.replace(1, reason.what.npos, "*");
        kinds.insert(WithoutNumbers(reason.GetText()));
    }
    return fmt::format("{}", fmt::join(kinds, " "));
}

void Books::FindUnusual(bool isExact, std::vector<std::string>& found) const {
    std::map<std::string, std::vector<const Entry*>> kinds;
    for (auto& one : entries) kinds[KindOf(one.reasons, isExact)].push_back(&one);
    for (auto& [kind, all] : kinds) {
        std::map<std::string, std::size_t> often;
        for (auto* one : all)
            for (auto& key : one->changed) often[key] += IsGood(key) && !key.starts_with(purses);
        for (auto& [key, count] : often)
            if (count < all.size() && count >= all.size() - all.size() / 50)
                for (auto* one : all)
                    if (!one->changed.contains(key))
                        found.push_back(fmt::format("{}: {}: {} of {} times this changes {}, but here only {}",
                                                    one->when, kind, count, all.size(), key, fmt::join(one->changed, " ")));
    }
}

std::vector<std::string> Books::FindFaults() const {
    auto found = faults;
    FindUnusual(true, found);
    FindUnusual(false, found);
    return found;
}

void Books::Print() const {
    std::map<std::string, std::map<std::string, int>> kinds;
    for (auto& one : entries) {
        auto& kind = kinds[KindOf(one.reasons, true)];
        ++kind[""];
        for (auto& key : one.changed) kind[key] += IsGood(key);
    }
    for (auto& [kind, often] : kinds) {
        std::printf("books: %d %s:", often[""], kind.c_str());
        for (auto& [key, count] : often)
            if (count > 0 && !key.empty()) std::printf(" %s %d", key.c_str(), count);
        std::printf("\n");
    }
}
