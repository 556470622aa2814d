// An offer that the player pays with coupons, or by watching a rewarded video if he has too few. All such offers go through this class:
// it says whether the player can take one, and why not, and alone requests videos. Keep one as a member, or make one when it is needed.
// UICouponOrVideo is a button for it.
//
//   CouponOrVideo crate{.request = RewardRequest::PerkCrateButton, .placement = "popup_crate_perk", .detail = "button_crate"};
//   if (crate.CanTake()) ...
//   crate.Take([self = Ref(this)] { if (self) self->OpenCrate(); });  // else it says why not
//   CouponOrVideo::Watch({this, &UICrate::Refresh});
#pragma once
#include "engine/shared/Event.h"
#include "game/ads/types.h"
#include "game/store/types.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>

struct CouponOrVideo {
    enum class Offer { Coupons, Video, Recharging, Nothing, Free };
    using Award = std::function<bool(Offer paid)>;

    ::RewardRequest request{};
    int price = 1;               // coupons
    bool takesCoupons = true;    // false: only a video will do
    bool rests = false;          // can't be taken for a while after each video
    std::optional<VIPRewardType> freeWith;  // free for players whose subscription has this
    std::string reason = "exchange", placement, detail;  // for analytics of the coupons
    bool isPaidByAward = false;  // the award takes the coupons itself, in one stored step with what they are for
    std::weak_ptr<void> video;   // this offer's video, while it runs

    Offer GetOffer() const;
    bool CanTake() const;
    void SayWhyNot() const;
    /// Calls `award` once when the offer is paid, or never; the screen that asked may have gone by then. `award` may take the Offer that
    /// was paid, and may return false if there is nothing left to gain, such as a wait that is over: then the player gets his coupons back,
    /// and for a video as many. Take returns false, and tells the player why, if he can't take the offer.
    template <class Does>
    bool Take(Does award) { return TakeAward(MakeAward(std::move(award))); }
    bool IsWatching() const { return !video.expired(); }
    /// Calls the handler whenever an offer may have changed, such as by a new coupon or a pause between videos.
    static void Watch(const Handler<>&);

    /// How analytics name this way of payment.
    static const char* GetReason(Offer paid);

    /// Makes an Award of any callable, with or without the Offer as its parameter, which returns a bool or nothing.
    template <class Does>
    static Award MakeAward(Does does) {
        return [does = std::move(does)](Offer paid) mutable {
            auto call = [&] {
                if constexpr (std::is_invocable_v<Does&, Offer>) return does(paid);
                else return does();
            };
            if constexpr (std::is_void_v<decltype(call())>) {
                call();
                return true;
            } else {
                return call();
            }
        };
    }

private:
    bool TakeAward(Award);
    void AskForVideo(Award);
    void GiveOrReturn(const Award&, Offer paid) const;
};
NAMES(CouponOrVideo::Offer, Coupons, Video, Recharging, Nothing, Free)
