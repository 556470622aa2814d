// The button for what costs some coupons or a video: it offers the coupons to who has them, else the video, and says when the
// next one can be watched, or how many are left today.
//   {"name": "Faster", "use": "CouponOrVideo", "label": "camp.Faster", "request": "BuildingReduction"}
//   faster->Setup([camp = Ref(camp)] { if (camp) camp->Hurry(); });  // it may run after the screen has gone
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "engine/time/Interval.h"
#include "game/ads/types.h"
#include "game/store/types.h"
#include <functional>

class Button;
class KV_Currency;
class Label;
class UIRewardLabel;

class UICouponOrVideo : public Component {
public:
    enum class Offer { Coupons, Video, Recharging, Nothing, Free };

    ::RewardRequest request{};
    int price = 1;               // coupons
    bool rests = false;          // a while after each video
    std::optional<VIPRewardType> freeWith;  // for nothing, for who has this by subscription
    bool brief = false;          // a small button: only the picture of what it takes
    std::string reason = "exchange", placement, detail;  // for reports of the coupons
    Needed<Button> button;
    Needed<Label> title;
    Needed<UIRewardLabel> left;  // "3/5"

    Event<> onWatch;             // a video was asked for

    void Setup(std::function<void()> award);
    /// For whoever asks what it was paid with. "Owed": the coupons are still to be taken, in one step with what they are for.
    void Setup(std::function<void(Offer)> award, bool areCouponsOwed = false);
    /// For a wait, which may be over before the video is: "shorten" says so by false, and he keeps coupons that are worth as much.
    void SetupHaste(std::function<bool()> shorten);
    /// Off: there is nothing to gain now, whatever it would cost. Whoever taps it is told why.
    void SetUseful(bool, std::string whyNot = "");
    Offer GetOffer() const;
    static void SayWhyNot(::RewardRequest);  // neither coupons nor a video

    FIELDS(UICouponOrVideo, Component, request, price, rests, freeWith, brief, reason, placement, detail, button, title, left)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool HasCoupons() const;
    std::string GetTitle(Offer) const;
    void Refresh();
    void Buy();

    std::function<void(Offer)> award;
    bool areCouponsOwed = false;
    bool isUseful = true;
    std::string whyNot;
    Interval refresh = Interval::FromNowOn(1);
};
NAMES(UICouponOrVideo::Offer, Coupons, Video, Recharging, Nothing, Free)
