// What is the player's already, though coins are still to bring it, such as the award on a panel that he hasn't left: purses leave it
// out until then. Without that, claiming would change nothing that he sees.
#pragma once
#include "engine/object/Statics.h"
#include "game/core/economy/KV_Currency.h"
#include <map>

class CoinsToCome {
public:
    static double GetSeen(const KV_Currency& money) { return std::max(0.0, money.Value() - Statics<CoinsToCome>().amounts[money.Kind]); }
    static void Add(const KV_Currency& money, double amount) { Statics<CoinsToCome>().amounts[money.Kind] += amount; }

private:
    std::map<Currency, double> amounts;
};
