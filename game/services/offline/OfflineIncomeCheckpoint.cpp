#include "game/services/offline/OfflineIncomeCheckpoint.h"
#include <fmt/format.h>
#include <algorithm>
#include <cmath>
#include <limits>

static void Demand(bool isSound, std::string_view problem) {
    if (!isSound) throw DamagedClaim(std::string(problem));
}

static bool IsSound(const OfflineIncomeBalance& balance, double reward) {
    constexpr double most = std::numeric_limits<double>::max();
    bool isFinite = std::isfinite(balance.Before) && std::isfinite(balance.After) && std::isfinite(balance.Change);
    return !balance.CurrencyName.empty() && isFinite && balance.After == std::clamp(balance.Before + balance.Change, -most, most) &&
           balance.Change == (balance.IsCoupon ? -1 : reward);
}

void OfflineIncomeCheckpoint::Validate(const OfflineIncomeClaim& claim) {
    auto& balances = claim.Balances;
    Demand(claim.Version == 1 && !claim.PreviousTime.empty() && !claim.NextTime.empty() && claim.PreviousTime != claim.NextTime && claim.RewardAmount > 0 &&
               std::isfinite(claim.RewardAmount) && claim.Multiplier > 0 && balances.size() == (claim.ByCoupon ? 2 : 1),
           "Offline income intent is invalid. No balances were changed.");
    for (auto& balance : balances) Demand(IsSound(balance, claim.RewardAmount), "Offline income intent contains an invalid balance. No balances were changed.");
    Demand(balances.size() == 1 || balances[0].CurrencyName != balances[1].CurrencyName,
           "Offline income intent contains duplicate currencies. No balances were changed.");
    Demand(std::ranges::count(balances, true, &OfflineIncomeBalance::IsCoupon) == claim.ByCoupon,
           "Offline income intent contains an invalid coupon payment. No balances were changed.");
}

Saved<OfflineIncomeClaim> OfflineIncomeCheckpoint::Commit(const Saved<OfflineIncomeClaim>& claim) {
    if (auto pending = Recover()) return pending;
    Validate(*claim);
    store.WriteClaim(claim);
    Complete(claim, false);
    return claim;
}

Saved<OfflineIncomeClaim> OfflineIncomeCheckpoint::Recover() {
    auto pending = store.ReadClaim();
    if (pending) Complete(pending, true);
    return pending;
}

/// Compares balances with a tolerance, since a wallet drops tiny fractions when it is loaded.
static bool IsSame(double one, double other) { return std::abs(one - other) < 0.001 || one == other; }

void OfflineIncomeCheckpoint::CheckWallets(const OfflineIncomeClaim& claim) {
    Demand(store.ReadTime() == claim.PreviousTime, "Offline income intent conflicts with the saved collection time. The intent was retained.");
    for (auto& balance : claim.Balances) {
        double now = store.ReadBalance(balance.CurrencyName);
        Demand(balance.Applied || IsSame(now, balance.Before) || IsSame(now, balance.After),
               fmt::format("Offline income balance '{}' changed outside its pending checkpoint. The intent was retained.", balance.CurrencyName));
    }
}

void OfflineIncomeCheckpoint::Apply(OfflineIncomeBalance& balance, bool recovering) {
    if (balance.Applied) return;
    store.ApplyBalance(balance, recovering);
    if (store.ReadBalance(balance.CurrencyName) != balance.After)
        throw std::runtime_error(fmt::format("Offline income balance '{}' did not reach its recorded value. The intent was retained.", balance.CurrencyName));
}

void OfflineIncomeCheckpoint::Complete(const Saved<OfflineIncomeClaim>& claim, bool recovering) {
    Validate(*claim);
    if (store.ReadTime() != claim->NextTime) {  // else the wallets have changed already
        CheckWallets(*claim);
        if (recovering) store.WriteClaim(claim);
        for (auto& balance : claim->Balances) Apply(balance, recovering);
        store.FlushBalances();
        store.WriteTime(claim->NextTime);
    }
    store.ClearClaim();
}
