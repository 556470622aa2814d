// A price that designers put on something: an amount of a currency, a video (or a coupon in its place), or nothing.
//   "price": {"Price": "Currency", "Currency": "Ingot", "Value": 50}
#pragma once
#include "game/ads/types.h"
#include "game/economy/types.h"
#include <functional>

struct Purchase {
    enum class PriceType { Currency, RV, AudioADS, Reward, IAP };

    PriceType Price = PriceType::Currency;
    ::Currency Currency = ::Currency::Money;
    ::RewardRequest RewardRequest{};
    int Value = 0;

    bool CanBuy() const;
    bool TakesCoupon() const;          // of him, now, in place of a video
    /// Pays, reports it and calls back; a video calls back when it was watched. Who can't pay hears why.
    void Buy(std::function<void()> onBuy, const std::string& reason, const std::string& placement,
             const std::string& placementDetail) const;
    void Refuse() const;               // tells him what he lacks
    std::string GetTextPrice() const;  // the currency's icon and the amount, for a button
    std::string GetTextMissing() const;  // "You still need 12": of a currency

    bool operator==(const Purchase&) const = default;
    static constexpr Limit limits[] = {{"Value", {1}}};
    FIELDS(Purchase, NoBase, Price, Currency, RewardRequest, Value)
};
NAMES(Purchase::PriceType, Currency, RV, AudioADS, Reward, IAP)
