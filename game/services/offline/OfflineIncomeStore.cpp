// How the OfflineIncomeManager saves claims, wallets and the time: all in one file. That file keeps the order of its commits even
// in a power cut, so that no step has to wait for the disk itself.
#include "engine/prefs/PreferenceFile.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/KV_SaveService.h"
#include "game/services/offline/OfflineIncomeManager.h"

static void Commit() { KV_SaveService::CheckpointLocalAsync(false).Get(); }

Saved<OfflineIncomeClaim> OfflineIncomeManager::ReadClaim() {
    if (pending) return pending;
    if (!playerConfigs->HasKey(PendingClaimKey)) return nullptr;
    bool isRead = false;
    auto claim = playerConfigs->Get<Saved<OfflineIncomeClaim>>(PendingClaimKey, nullptr, &isRead);
    if (!isRead || !claim) throw DamagedClaim("The saved offline income intent cannot be decoded. It was retained.");
    auto wallet = EnumName(claim->CurrencyType).empty() ? nullptr : GameBoxHelper::GetCurrency(claim->CurrencyType);
    for (auto& balance : claim->Balances)
        if (!wallet || balance.CurrencyName != (balance.IsCoupon ? coupons->name : wallet->name))
            throw DamagedClaim("The saved offline income balance does not match its currency type. The intent was retained.");
    return pending = claim;
}

/// The time from which the income counts. If none is saved, it is the start of the game, as if the player hadn't been away.
std::string OfflineIncomeManager::ReadTime() {
    std::string time = playerConfigs->Get(LastOfflineIncomeKey, "");
    return time.empty() ? InternetTimeHelper::TimeStartGameString() : time;
}

KV_Currency& OfflineIncomeManager::ResolveCurrency(const std::string& name) const {
    if (coupons->name == name) return *coupons;
    for (auto& [_, number] : EnumNames<Currency>())
        if (auto wallet = GameBoxHelper::GetCurrency(Currency(number)); wallet && wallet->name == name) return *wallet;
    throw DamagedClaim(fmt::format("Offline income currency '{}' is unavailable. The intent was retained.", name));
}

double OfflineIncomeManager::ReadBalance(const std::string& name) { return ResolveCurrency(name).Value(); }

void OfflineIncomeManager::WriteClaim(const Saved<OfflineIncomeClaim>& claim) {
    pending = claim;
    playerConfigs->Set(PendingClaimKey, claim, false);
    Commit();
}

void OfflineIncomeManager::ApplyBalance(OfflineIncomeBalance& balance, bool recovering) {
    KV_Currency& wallet = ResolveCurrency(balance.CurrencyName);
    if (recovering) wallet.SetValue(balance.After, wallet.Value() != balance.After);
    else if (!balance.IsCoupon) wallet.Earn(balance.Change);
    else if (!wallet.Pay(-balance.Change)) throw std::runtime_error("Offline income coupon payment failed.");
    balance.Applied = true;
    playerConfigs->Set(PendingClaimKey, pending, false);
}

void OfflineIncomeManager::FlushBalances() { Commit(); }

void OfflineIncomeManager::WriteTime(const std::string& time) {
    playerConfigs->Set(LastOfflineIncomeKey, time, false);
    Commit();
}

void OfflineIncomeManager::ClearClaim() {
    playerConfigs->SetJson(PendingClaimKey, "null", false);
    try {
        Commit();
    } catch (...) {
        playerConfigs->Set(PendingClaimKey, pending, false);
        throw;
    }
    pending = nullptr;
    Statics<PreferenceFile>().SyncSoon();
}
