#include "game/economy/Spend.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"

bool CanPay(Currency currency, double amount) {
    auto wallet = GameBoxHelper::GetCurrency(currency);
    return wallet && wallet->Value() >= amount;
}

bool Spend(Currency currency, double amount, const std::string& reason, const std::string& placement, const std::string& detail) {
    if (!GameBoxHelper::GetCurrency(currency)->Pay(amount)) return false;
    GameBoxHelper::SendInfoSpend(currency, amount, reason, placement, detail);
    return true;
}
