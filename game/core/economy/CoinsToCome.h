// Amounts that a wallet already has and that wallet panels don't show yet, since coins will still fly there: such as the award
// on a panel that the player hasn't closed. Without this, claiming the award would change nothing on the screen.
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
