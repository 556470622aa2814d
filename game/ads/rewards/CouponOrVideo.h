// What a player has for some coupons, or for a video if he has none: the only answer to whether he can, and why not, and the only way
// to a video. Whoever offers such a thing keeps one of these, or makes one when he needs it; UICouponOrVideo is a button for it.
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
    bool takesCoupons = true;    // else only a video will do
    bool rests = false;          // a while after each video
    std::optional<VIPRewardType> freeWith;  // for nothing, for who has this by subscription
    std::string reason = "exchange", placement, detail;  // for reports of the coupons
    bool isPaidByAward = false;  // the award takes the coupons itself, in one stored step with what they are for
    std::weak_ptr<void> video;   // its own, while it runs

    Offer GetOffer() const;
    bool CanTake() const;
    void SayWhyNot() const;
    /// The award comes once or never, and may outlast the screen that asked for it. It may want to know what it was paid with, and may
    /// return false when there is nothing left to gain, such as a wait that is over: then the player keeps his coupons, and for a
    /// video he gets as many. False, and the player hears why, if there is none to be had.
    template <class Does>
    bool Take(Does award) { return TakeAward(MakeAward(std::move(award))); }
    bool IsWatching() const { return !video.expired(); }
    /// Whoever shows one is called when its offer may have changed, such as by a new coupon or a pause between videos.
    static void Watch(const Handler<>&);

    /// How reports call the way in which something was earned.
    static const char* GetReason(Offer paid);

    /// Makes one of whatever can be called with or without the offer, and says something or nothing.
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
