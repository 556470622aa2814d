// The button for a CouponOrVideo: it offers to pay with coupons if the player has them, else with a rewarded video, and says when the next
// video can be watched, or how many are left today.
//   {"name": "Faster", "use": "CouponOrVideo", "label": "camp.Faster", "request": "BuildingReduction"}
//   faster->Setup([camp = Ref(camp)] { if (camp) camp->Hurry(); });  // it may run after the screen has gone
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "engine/time/Interval.h"
#include "game/ads/rewards/CouponOrVideo.h"

class Button;
class Label;
class UIRewardLabel;

class UICouponOrVideo : public Component, public CouponOrVideo {
public:
    bool brief = false;          // a small button, which only shows the picture of a coupon or a video
    Needed<Button> button;
    Needed<Label> title;
    Needed<UIRewardLabel> left;  // "3/5"

    Event<> onWatch;             // a video was asked for

    /// The call may run after the screen has gone, as for Take.
    template <class Does>
    void Setup(Does does) { award = MakeAward(std::move(does)); }
    /// With false the button is off, since there is nothing to gain now; a tap on it shows whyNot.
    void SetUseful(bool, std::string whyNot = "");

    FIELDS(UICouponOrVideo, Component, request, price, rests, freeWith, brief, reason, placement, detail, button, title, left)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    std::string GetTitle(Offer) const;
    void Refresh();
    void Buy();

    Award award;
    bool isUseful = true;
    std::string whyNot;
    Interval refresh = Interval::FromNowOn(1);
};
