#include "game/economy/Spend.h"
#include "engine/system/Guarded.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"

bool CanPay(Currency currency, double amount) {
    auto wallet = GameBoxHelper::GetCurrency(currency);
    return wallet && wallet->Value() >= amount;
}

/// Whoever has paid gets his goods, whatever the reports make of it.
bool Spend(Currency currency, double amount, const std::string& reason, const std::string& placement, const std::string& detail) {
    if (!GameBoxHelper::GetCurrency(currency)->Pay(amount)) return false;
    Guarded("the report of a payment", [&] { GameBoxHelper::SendInfoSpend(currency, amount, reason, placement, detail); });
    return true;
}
