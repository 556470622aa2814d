#include "game/economy/Purchase.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/economy/Spend.h"
#include "game/ui/toasts/UIWarnings.h"

bool Purchase::CanBuy() const {
    switch (Price) {
        case PriceType::Currency: return CanPay(Currency, Value);
        case PriceType::RV: return CanPay(::Currency::Coupon, 1) || RewardManager::CanRequest(RewardRequest);
        default: return true;
    }
}

void Purchase::Buy(std::function<void()> onBuy, const std::string& reason, const std::string& placement,
                   const std::string& placementDetail) const {
    if (!onBuy) onBuy = [] {};
    auto pay = [&](::Currency currency, int amount) { if (Spend(currency, amount, reason, placement, placementDetail)) onBuy(); };
    bool isWatching = Price == PriceType::RV && RewardManager::IsWatching();  // a coupon that has just come waits, too
    if (isWatching || !CanBuy()) return Refuse();
    if (Price == PriceType::Currency) return pay(Currency, Value);
    if (Price == PriceType::Reward || Price == PriceType::IAP) return onBuy();
    if (Price == PriceType::RV && CanPay(::Currency::Coupon, 1)) return pay(::Currency::Coupon, 1);
    RewardManager::RequestReward(RewardRequest, std::move(onBuy));
}

void Purchase::Refuse() const {
    if (Price == PriceType::RV) return UICouponOrVideo::SayWhyNot(RewardRequest);
    GameBoxHelper::PlayNoEnoughMoneySFX();
    if (Price != PriceType::Currency) return;
    UIWarnings::ShowWarn(GetTextMissing());
    GameBoxHelper::GetCurrency(Currency)->InsufficientAmountEvent.Raise(Value);  // its purse flashes
}

std::string Purchase::GetTextMissing() const {
    double missing = Value - GameBoxHelper::GetCurrency(Currency)->Value();
    return "purse.Missing"_text.Get(GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(missing));
}

std::string Purchase::GetTextPrice() const {
    if (Price != PriceType::Currency) return "";
    return GameBoxHelper::GetEmoji(Currency) + KV_KiloFormat::FormatPrice(Value);
}
