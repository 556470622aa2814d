/*
 * Keeps how much of a currency the player holds, in memory and in the hidden preferences. Earn,
 * Pay and SetValue first refuse amounts that aren't finite, then pass the new total to Keep, which
 * limits, rounds and stores it. Only then do the events go out, the asset before the one for code,
 * with Refresh last. OnEnable must have run first, since it builds the storage key and loads the
 * saved amount.
 */
#include "game/core/economy/KV_Currency.h"
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "game/core/library/KV_Preferences.h"
#include "game/core/library/KV_Utility.h"
#include "game/economy/types.h"
#include <cmath>

REGISTER(KV_Currency);
REGISTER(KV_CurrencyTransactionEvent);
REGISTER_AS(SharedEvent<KV_DropSpawnData>, KV_DropSpawnDataEvent);
REGISTER_AS(SharedEvent<Ref<KV_Drop>>, KV_DropEvent);

std::vector<KV_Currency*> KV_Currency::All() {
    auto all = Statics<Content>().All<KV_Currency>();
    std::ranges::sort(all, {}, &KV_Currency::Kind);
    return all;
}

// Listeners wired as float events hear it first and with less precision: 16777217 reaches them as
// 16777216, while handlers registered in code get the exact double.
void KV_CurrencyTransactionEvent::Raise(double value) {
    SharedFloatEvent::Raise(float(value));
    registered.Raise(value);
}

/// Refuses infinity and NaN: a payment of NaN would always succeed, since it is below no amount and above none.
static bool IsAmount(const KV_Currency& currency, double amount) {
    if (std::isfinite(amount)) return true;
    Log::Error("Economy: {} is no amount of {}", amount, currency.name);
    return false;
}

static void LogEconomy(const std::string& what) { KV_Utility::Log("Economy: " + what, KV_Preferences::Asset().economyColor); }

/// Changes and stores the amount. Events follow after that.
void KV_Currency::Keep(double amount) {
    // Two finite amounts can still add up to infinity, so the total is brought back to the largest
    // double before it is stored.
    constexpr double most = std::numeric_limits<double>::max();
    amount = std::clamp(amount, -most, most);
    value = integerValues ? std::nearbyint(amount) : amount;
    Preferences::Hidden().SetDouble(storedKey, value);
}

void KV_Currency::Earn(double amount, bool fireUpdateEvent) {
    if (!IsAmount(*this, amount)) return;
    Keep(value + amount);
    RaiseIfSet(onEarnedEvent, amount);
    EarnedEvent.Raise(amount);
    if (fireUpdateEvent) Refresh();
    if (showLogs) LogEconomy(fmt::format("Earned {} {} (Tot: {})", amount, name, value));
}

bool KV_Currency::Pay(double cost, bool fireUpdateEvent, bool fireInsufficientEvent) {
    if (!IsAmount(*this, cost)) return false;
    if (value < cost) {
        if (fireInsufficientEvent) {
            RaiseIfSet(onInsufficientAmountEvent, cost);
            InsufficientAmountEvent.Raise(cost);
        }
        if (showLogs) LogEconomy(fmt::format("Insufficient {} {}/{}", name, value, cost));
        return false;
    }
    // Stored before the events, so that a listener that reads Value() already sees the reduced
    // amount. A cost equal to the value is accepted and leaves 0.
    Keep(value - cost);
    Statics<PreferenceFile>().SyncSoon();
    RaiseIfSet(onSpentEvent, cost);
    SpentEvent.Raise(cost);
    if (fireUpdateEvent) Refresh();
    if (showLogs) LogEconomy(fmt::format("Spent {} {} (Tot: {})", cost, name, value));
    return true;
}

void KV_Currency::SetValue(double to, bool fireUpdateEvent) {
    if (!IsAmount(*this, to)) return;
    Keep(to);
    if (fireUpdateEvent) Refresh();
}

void KV_Currency::Refresh() {
    RaiseIfSet(onAmountChangedEvent, value);
    AmountChangedEvent.Raise(value);
}

void KV_Currency::SpawnDrop(float amount, Vector3 position) {
    if (dropSpawnEvent && dropPool) dropSpawnEvent->Raise({dropPool, position, amount});
}

void KV_Currency::EarnInDrops(double amount, int count, Vector3 position) {
    // The update is held back here, and each drop below carries 0, so the amount isn't counted a
    // second time through the drops.
    if (amount != 0) Earn(amount, false);
    for (int i = 0; i < count; ++i) SpawnDrop(0, position);
    // Without a drop event nothing will fall, so the update held back above is raised at once.
    if (!dropSpawnEvent) Refresh();
}

/// Rounds what float errors have left: five drops of 4.2 may add up to 20.999999.
static double WithoutCrumbs(double amount) {
    double whole = std::nearbyint(amount);
    return std::abs(amount - whole) < 0.001 ? whole : amount;
}

double KV_Currency::Load() const {
    auto& stored = Preferences::Hidden();
    if (!stored.Has(storedKey)) return double(startAmount);
    double amount = stored.GetDouble(storedKey);
    if (std::isnan(amount)) Log::Warning("KV_Economy: Currency: Resetting NaN value for: {}", name);
    // Written as a negation because NaN fails every comparison: NaN, like zero and negative
    // amounts, loads as 0.
    if (!(amount > 0)) return 0;
    bool isOldForm = stored.GetInt(versionKey + name) <= 0;  // the amount was saved as a float
    return std::min(WithoutCrumbs(amount), isOldForm ? double(std::numeric_limits<float>::max()) : std::numeric_limits<double>::max());
}

void KV_Currency::OnEnable() {
    // An asset named Money with the default key is stored under "KV_currency_Money". Renaming the
    // asset therefore makes it start again from startAmount.
    storedKey = key + name;
    value = Load();
    Preferences::Hidden().SetDouble(storedKey, value);
    // Must follow Load, which reads this version to choose its upper limit.
    Preferences::Hidden().SetInt(versionKey + name, 1);
    Refresh();
}
