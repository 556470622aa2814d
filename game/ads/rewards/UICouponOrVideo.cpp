#include "game/ads/rewards/UICouponOrVideo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UIRewardLabel.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Spend.h"
#include "game/progression/Gate.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/store/VIPReward.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UICouponOrVideo);

void UICouponOrVideo::OnFirstFrame() {
    button->onClick.Register(this, &UICouponOrVideo::Buy);
    button->onClickDisabled.Register(this, [this] {
        if (isUseful) SayWhyNot(request);
        else if (!whyNot.empty()) UIWarnings::ShowWarn(whyNot);
    });
    GameBoxHelper::GetCurrency(Currency::Coupon)->AmountChangedEvent.Register(this, &UICouponOrVideo::Refresh);
    RewardManager::Watch({this, &UICouponOrVideo::Refresh});
    Refresh();
}

/// The time that is left passes on the button.
void UICouponOrVideo::OnFrame() {
    if (refresh.IsDue()) Refresh();
}

void UICouponOrVideo::Setup(std::function<void()> does) {
    Setup([does = std::move(does)](Offer) { does(); });
}

void UICouponOrVideo::Setup(std::function<void(Offer)> does, bool owed) { award = std::move(does), areCouponsOwed = owed; }

void UICouponOrVideo::SetupHaste(std::function<bool()> shorten) {
    Setup([shorten = std::move(shorten), coupons = price](Offer) {
        if (shorten()) return;
        GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(coupons);
        GameBoxHelper::SendInfoEarn(Currency::Coupon, coupons, "too_late", "", "reward");
        UIWarnings::ShowWarn("offer.TooLate"_text.Get());
    });
}

void UICouponOrVideo::SetUseful(bool to, std::string why) {
    isUseful = to, whyNot = std::move(why);
    Refresh();
}

bool UICouponOrVideo::HasCoupons() const { return RewardManager::CanUseCoupons() && GameBoxHelper::GetCurrency(Currency::Coupon)->Value() >= price; }

UICouponOrVideo::Offer UICouponOrVideo::GetOffer() const {
    if (freeWith && IsVipRewardActive(*freeWith)) return Offer::Free;
    if (HasCoupons()) return Offer::Coupons;
    if (RewardManager::CanRequest(request, rests)) return Offer::Video;
    return RewardManager::IsRecharging(request) ? Offer::Recharging : Offer::Nothing;
}

static std::string UntilRecharged(RewardRequest request) { return GameBoxHelper::SimpleTimeText(RewardManager::TimeToRecharge(request)); }

std::string UICouponOrVideo::GetTitle(Offer offer) const {
    if (offer == Offer::Free) return "ui.Free"_text.Get();
    if (offer == Offer::Recharging && !brief) return UntilRecharged(request);
    bool isPaid = offer == Offer::Coupons;
    std::string takes = isPaid ? "<sprite name=Coupon>" : offer == Offer::Video ? "<sprite name=RV>" : "<sprite name=RVGrey>";
    return brief ? takes : fmt::format("{} {}", takes, isPaid ? std::to_string(price) : "ui.Free"_text.Get());
}

void UICouponOrVideo::Refresh() {
    refresh.Restart();
    Offer offer = GetOffer();
    title->SetText(GetTitle(offer));
    left->SetRewardRequest(request);
    left->GetObject().SetActive(offer == Offer::Video && RewardManager::GetMaxRV(request) > 0);
    static constexpr const char* colours[] = {"Blue", "Pink", "Grey", "Grey", "Yellow"};
    button->SetColour(colours[int(offer)]);
    button->SetInteractable(isUseful && offer != Offer::Recharging && offer != Offer::Nothing);
}

/// A coupon that comes while a video loads waits: both might pay for the same thing.
void UICouponOrVideo::Buy() {
    if (!award || !isUseful || RewardManager::IsWatching()) return;
    if (GetOffer() == Offer::Free) return award(Offer::Free);
    if (!HasCoupons()) {
        if (!RewardManager::CanRequest(request)) return;
        onWatch.Raise();
        return RewardManager::RequestReward(request, [does = award] { does(Offer::Video); });
    }
    if (areCouponsOwed) return award(Offer::Coupons);
    if (Spend(Currency::Coupon, price, reason, placement.empty() ? std::string(RewardHelper::GetRVPlacement(request)) : placement, detail)) award(Offer::Coupons);
}

void UICouponOrVideo::SayWhyNot(::RewardRequest request) {
    GameBoxHelper::PlayNoEnoughMoneySFX();
    if (!RewardManager::CanUseCoupons()) Gate{.level = RewardManager::Instance() ? RewardManager::Instance()->LevelStartRV() : 0}.Warn();
    else if (RewardManager::InCooldownEffect(request)) RewardManager::CooldownWarn();
    else if (RewardManager::IsRecharging(request)) UIWarnings::ShowWarn("offer.Again"_text.Get(UntilRecharged(request)));
    else UIWarnings::ShowWarn("offer.Nothing"_text.Get());
}
