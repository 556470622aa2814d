/*
 * Ranks the ways to pay for an offer, takes the payment and hands out the award. GetOffer alone
 * decides the ranking, and CanTake and TakeAward follow it. Coupons are spent at once, while a
 * video pays in a callback that may run much later or never. A video, and coupons spent here, end
 * in GiveOrReturn, which earns the player coupons when the award refuses.
 */
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Spend.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/Gate.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

CouponOrVideo::Offer CouponOrVideo::GetOffer() const {
    if (freeWith && IsVipRewardActive(*freeWith)) return Offer::Free;
    // Coupons come before a video: at a price of 3, a player with 3 coupons pays with them, and
    // one with 2 is offered the video.
    if (takesCoupons && RewardManager::CanUseCoupons() && CanPay(Currency::Coupon, price)) return Offer::Coupons;
    if (RewardManager::CanRequest(request, rests)) return Offer::Video;
    return RewardManager::IsRecharging(request) ? Offer::Recharging : Offer::Nothing;
}

bool CouponOrVideo::CanTake() const {
    Offer offer = GetOffer();
    return offer != Offer::Recharging && offer != Offer::Nothing;
}

void CouponOrVideo::Watch(const Handler<>& changed) {
    GameBoxHelper::GetCurrency(Currency::Coupon)->AmountChangedEvent.Register(changed);
    TheStore().subscribed->onChange.Register(changed);
    RewardManager::Watch(changed);
}

const char* CouponOrVideo::GetReason(Offer paid) {
    return paid == Offer::Coupons ? "exchange" : paid == Offer::Video ? "watch_ads" : "reward";
}

void CouponOrVideo::SayWhyNot() const {
    GameBoxHelper::PlayNoEnoughMoneySFX();
    // The order picks the most specific answer. CanUseCoupons is true without a manager, so the
    // branch that reads LevelStartRV surely has one. InCooldownEffect is false while the purpose's
    // own limit bars it, so that player is told the recharge time and not the global pause.
    if (RewardManager::IsWatching()) UIWarnings::ShowWarn("offer.Loading"_text.Get());
    else if (!RewardManager::CanUseCoupons()) Gate{.level = RewardManager::Instance()->LevelStartRV()}.Warn();
    else if (RewardManager::InCooldownEffect(request)) RewardManager::CooldownWarn();
    else if (RewardManager::IsRecharging(request))
        UIWarnings::ShowWarn("offer.Again"_text.Get(GameBoxHelper::SimpleTimeText(RewardManager::TimeToRecharge(request))));
    else UIWarnings::ShowWarn(takesCoupons ? "offer.Nothing"_text.Get() : "offer.NoVideo"_text.Get());
}

static bool Give(const CouponOrVideo::Award& award, CouponOrVideo::Offer paid) {
    // A refused award raises nothing. A free offer spares a video just as coupons do.
    if (!award(paid)) return false;
    if (paid != CouponOrVideo::Offer::Video) TheAds().videoSpared->Raise();
    return true;
}

/// While a video is requested nothing else can be taken, also with a new coupon: both might pay for the same thing.
bool CouponOrVideo::TakeAward(Award award) {
    Offer offer = GetOffer();
    if (RewardManager::IsWatching() || !CanTake()) {
        SayWhyNot();
        return false;
    }
    std::string where = placement.empty() ? std::string(RewardHelper::GetRVPlacement(request)) : placement;
    // Free offers, and awards that take the coupons themselves, go straight to Give: nothing was
    // spent here, so a refusal leaves nothing to return.
    if (offer == Offer::Video) AskForVideo(std::move(award));
    else if (offer == Offer::Free || isPaidByAward) Give(award, offer);
    else if (Spend(Currency::Coupon, price, reason, where, detail)) GiveOrReturn(award, offer);
    return true;
}

void CouponOrVideo::AskForVideo(Award award) {
    // The callback owns this token and `video` merely observes it. So IsWatching turns false when
    // the callback runs, and also when it is dropped after a failed video.
    auto running = std::make_shared<int>();
    video = running;
    // The callback keeps a copy of the offer, since this one may be gone when the video ends.
    RewardManager::RequestReward(request, [self = *this, award = std::move(award), running = std::move(running), asked = AskedFrom()]() mutable {
        running.reset();
        LevelBreak::GoOn(asked, [&] { self.GiveOrReturn(award, Offer::Video); });
    });
}

void CouponOrVideo::GiveOrReturn(const Award& award, Offer paid) const {
    if (Give(award, paid)) return;
    // Also reached after a video, which cost no coupons: at a price of 3 that player gains 3,
    // while one who paid 3 is back where he began.
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(price);
    GameBoxHelper::SendInfoEarn(Currency::Coupon, price, "too_late", "", "reward");
    UIWarnings::ShowWarn("offer.TooLate"_text.Get());
}
