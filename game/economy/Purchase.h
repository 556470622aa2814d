// Purchase: a price that designers put on something, which is an amount of a currency, a video (or a coupon instead), or nothing.
//   "price": {"Price": "Currency", "Currency": "Ingot", "Value": 50}
#pragma once
#include "game/ads/types.h"
#include "game/economy/types.h"
#include <functional>

struct Purchase {
    enum class PriceType { Currency, RV, AudioADS, Reward, IAP };  // RV: a video or a coupon; AudioADS: only a video; the last two: nothing

    PriceType Price = PriceType::Currency;
    ::Currency Currency = ::Currency::Money;
    ::RewardRequest RewardRequest{};
    int Value = 0;

    bool CanBuy() const;
    bool TakesCoupon() const;          // the price is a video, but the player has a coupon, which will be taken instead
    /// Takes the price, reports it and calls onBuy: for a video, after it was watched. Tells a player who can't pay why.
    void Buy(std::function<void()> onBuy, const std::string& reason, const std::string& placement,
             const std::string& placementDetail) const;
    void Refuse() const;               // tells the player what is missing
    std::string GetTextPrice() const;  // the currency's icon and the amount, for a button
    std::string GetTextMissing() const;  // "You still need 12", for a price in a currency

    bool operator==(const Purchase&) const = default;
    static constexpr Limit limits[] = {{"Value", {1}}};
    FIELDS(Purchase, NoBase, Price, Currency, RewardRequest, Value)
};
NAMES(Purchase::PriceType, Currency, RV, AudioADS, Reward, IAP)
