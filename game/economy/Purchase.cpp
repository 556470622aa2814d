/*
 * Handles a price by its type: RV and AudioADS go through CouponOrVideo, Currency through Spend,
 * and any other type costs nothing here. Buy() runs onBuy once the price is paid, and turns to
 * Refuse() itself only when a currency payment fails.
 */
#include "game/economy/Purchase.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/Spend.h"
#include "game/ui/toasts/UIWarnings.h"

bool Purchase::CanBuy() const {
    switch (Price) {
        case PriceType::Currency: return CanPay(Currency, Value);
        case PriceType::RV: return CouponOrVideo{.request = RewardRequest}.CanTake();
        // AudioADS ends here too, so it counts as affordable without a question to CouponOrVideo.
        default: return true;
    }
}

bool Purchase::TakesCoupon() const {
    return Price == PriceType::RV && CouponOrVideo{.request = RewardRequest}.GetOffer() == CouponOrVideo::Offer::Coupons;
}

void Purchase::Buy(std::function<void()> onBuy, const std::string& reason, const std::string& placement,
                   const std::string& placementDetail) const {
    // Calling an empty std::function throws, so an empty one is replaced.
    if (!onBuy) onBuy = [] {};
    if (Price == PriceType::RV || Price == PriceType::AudioADS) {
        CouponOrVideo price{.request = RewardRequest, .takesCoupons = Price == PriceType::RV,
                            .reason = reason, .placement = placement, .detail = placementDetail};
        price.Take(onBuy);
        return;
    }
    // The order matters: Spend is called only for a Currency price, and onBuy then runs only if it
    // returns true.
    if (Price != PriceType::Currency || Spend(Currency, Value, reason, placement, placementDetail)) onBuy();
    else Refuse();
}

void Purchase::Refuse() const {
    if (Price == PriceType::RV) return CouponOrVideo{.request = RewardRequest}.SayWhyNot();
    GameBoxHelper::PlayNoEnoughMoneySFX();
    if (Price != PriceType::Currency) return;
    UIWarnings::ShowWarn(GetTextMissing());
    // Raises the full price, while the warning above names the missing part: for a price of 500
    // and a balance of 320, the event gets 500 and the text 180.
    GameBoxHelper::GetCurrency(Currency)->InsufficientAmountEvent.Raise(Value);  // makes the currency's wallet panel flash
}

std::string Purchase::GetTextMissing() const {
    double missing = Value - GameBoxHelper::GetCurrency(Currency)->Value();
    return "purse.Missing"_text.Get(GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(missing));
}

std::string Purchase::GetTextPrice() const {
    if (Price != PriceType::Currency) return "";
    return GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(Value);
}
