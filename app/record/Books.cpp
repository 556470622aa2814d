#include "app/record/Books.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/time/Time.h"
#include "game/ads/AdsBoard.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/types.h"
#include "game/save/SavedValues.h"
#include "game/store/StoreBoard.h"
#include "game/store/purchases/IAPManager.h"
#include <fmt/ranges.h>
#include <algorithm>
#include <cstdio>
#include <sstream>

/// What only counts, reminds or waits for a clock: nobody pays for that.
static bool IsGood(std::string_view key) {
    static constexpr std::string_view others[] = {
        "Alerts.", "DailyMissions.Missions", "WeeklyMissions.Missions", "SlotMachine.Missions", "SurvivorPass.Missions", "Quests.Progress", "Quests.Completed", "SAVE_", "DESIGN_EVENTS",
        "PlayerConfigs.", "RewardsVideo.", "Store.RecentTransactions", "Store.AmountConsumables", "Subscription.VIP_IAP_Triggered", "simulated_clock", "cumulative_Timer"};
    return !key.ends_with('-') && std::ranges::none_of(others, [&](auto other) { return key.starts_with(other); });
}

/// A wait may be over by itself when the video that shortens it ends.
static bool MayBeForNothing(const std::vector<std::string>& reasons) {
    return std::ranges::any_of(reasons, [](auto& reason) { return reason.starts_with("video/") && reason.ends_with("_reduction"); });
}

// ---- what is saved

static constexpr const char *purses = "KV_currency_", *levelKey = "kv_current_level";

/// As a kill would leave it now.
static Books::Saved ReadSaved() {
    auto& file = Statics<PreferenceFile>();
    if (file.beforeCommit) file.beforeCommit();
    auto all = file.hidden.GetAll();
    all.merge(file.plain.GetAll());
    return all;
}

static PreferenceValue Find(const Books::Saved& saved, const std::string& key) {
    auto found = saved.find(key);
    return found == saved.end() ? PreferenceValue() : found->second;
}

static double FindNumber(const Books::Saved& saved, const std::string& key) {
    PreferenceValue value = Find(saved, key);
    if (auto* whole = std::get_if<std::int64_t>(&value)) return double(*whole);
    auto* number = std::get_if<double>(&value);
    return number ? *number : 0;
}

/// The keys of a save group, or none for a single value.
static std::optional<SavedValues> ReadGroup(const PreferenceValue& value) {
    auto* text = std::get_if<std::string>(&value);
    return text && text->starts_with("{") ? std::optional<SavedValues>(*text) : std::nullopt;
}

/// "Weapons.Cards", and of a purse whether it has become fuller: "KV_currency_Ingot+".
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

/// Rewards of another level or quest are of the same kind.
void Books::Tell(std::string reason, const std::string& names, const std::string& amounts, int sign) {
    std::erase_if(reason, [](char letter) { return letter >= '0' && letter <= '9'; });
    entry.reasons.push_back(std::move(reason));
    std::istringstream name(names), amount(amounts);
    for (std::string one, much; std::getline(name, one, ',') && std::getline(amount, much, ',');) entry.told[one] += sign * std::atof(much.c_str());
}

void Books::Open(std::string name, bool goesOn) {
    game = std::move(name);
    untold.clear();
    auto pay = [this](const std::string& reason) { entry.isPaid = true, entry.reasons.push_back(reason); };
    for (auto* purse : KV_Currency::All()) purse->SpentEvent.Register(this, [this](double amount) { entry.isPaid |= amount > 0; });
    TheAds().videoWatched->Register(this, [pay](const std::string& place) { pay("video/" + place); });
    TheStore().purchases->PurchaseComplete.Register(this, [pay](const StoreProduct& product) { pay("product/" + product.id); });
    AssetsBox::i()->spendTracker->OnSpendResource.Register(this, [this](const SpendInfo& info) {
        Tell(fmt::format("-{}/{}/{}/{}", info.Name, info.Reason, info.Placement, info.PlacementDetail), info.Name, info.Amount, -1);
    });
    AssetsBox::i()->earnTracker->OnEarnResource.Register(this, [this](const EarnInfo& info) {
        Tell(fmt::format("+{}/{}/{}/{}", info.Name, info.Reason, info.Placement, info.PlacementDetail), info.Name, info.Amount, 1);
    });
    if (!goesOn) Skip();
    entry = {};
}

void Books::Skip() { before = ReadSaved(), entry = {}; }

void Books::Blame(const std::string& what) { faults.push_back(fmt::format("{}: {}: {}; changed: {}", entry.when, fmt::join(entry.reasons, " "), what, fmt::join(entry.changed, " "))); }

/// Money is earned with each blow, and may be more than a number can tell apart.
void Books::CheckPurses(const Saved& now) {
    for (auto* purse : KV_Currency::All()) {
        const std::string key = purses + purse->name;
        double change = FindNumber(now, key) - FindNumber(before, key), told = entry.told[Utility::ToSnakeCase(purse->name)], allowed = 0.01 + std::abs(told) * 1e-5;
        if (change < 0 && !entry.isPaid) Blame(fmt::format("{} {} are gone", -change, purse->name));
        if (purse->Kind == Currency::Money) continue;
        double& ahead = untold[purse->name];
        ahead += change - told;
        if (told == 0 || std::abs(change - told) <= allowed) continue;
        if (change > told || ahead < -allowed) Blame(fmt::format("{} {} were reported, and {} came", told, purse->name, change));
    }
}

void Books::Look() {
    Saved now = ReadSaved();
    if (now != before || entry.isPaid) {
        entry.when = fmt::format("{}, {:.2f} s", game, Time::Unscaled());
        entry.changed = FindChanges(now);
        if (entry.told["money"] <= 0) entry.changed.erase(purses + std::string("Money+"));  // of those who fell meanwhile
        CheckPurses(now);
        if (FindNumber(now, levelKey) < FindNumber(before, levelKey)) Blame("a level is lost");
        if (entry.isPaid && std::ranges::none_of(entry.changed, IsGood) && !MayBeForNothing(entry.reasons)) Blame("paid for nothing");
        if (!entry.reasons.empty()) entries.push_back(std::move(entry));
    }
    before = std::move(now);
    entry = {};
}

// ---- what is usual

/// Exactly, or whatever it was about: of "+*/reward/camp_reward/camp_level_" there are more.
static std::string KindOf(const std::vector<std::string>& reasons, bool isExact) {
    std::set<std::string> kinds;
    for (auto& reason : reasons) kinds.insert(isExact ? reason : reason.substr(0, 1) + "*" + reason.substr(std::min(reason.find('/'), reason.size())));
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
            if (count < all.size() && count >= all.size() - all.size() / 20)
                for (auto* one : all)
                    if (!one->changed.contains(key)) found.push_back(fmt::format("{}: {}: {} of {} times this changes {}, but here only {}", one->when, kind, count, all.size(), key, fmt::join(one->changed, " ")));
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
