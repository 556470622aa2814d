// A button that is paid with a coupon, or with a rewarded video if the player has none:
//   {"use": "Button", "KV_SkeletalButton": {}, "UIButtonRV": {"rewardRequest": "Slot", "buttonText": "ui.Claim", "OnPurchase": [...]}}
#pragma once
#include "engine/shared/CallList.h"
#include "engine/text/Texts.h"
#include "game/ads/rewards/CouponOrVideo.h"

class KV_SkeletalButton;

class UIButtonRV : public Component {
public:
    ::RewardRequest rewardRequest{};
    bool disableOnPurchase = false;  // until it is shown again
    Ref<KV_SkeletalButton> skeletalButton;  // the one on its own object, unless set
    LocalizedString buttonText;
    CallList<> OnPurchase;
    CallList<> OnPurchaseOff;  // for a tap while there is neither coupon nor video

    void UpdateButtons();
    void SayWhyNot();  // content can wire it to OnPurchaseOff

    FIELDS(UIButtonRV, Component, rewardRequest, disableOnPurchase, skeletalButton, buttonText, OnPurchase, OnPurchaseOff)
    OPERATIONS(UIButtonRV, UpdateButtons, SayWhyNot)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;

private:
    void OnClickOn();
    void OnPurchaseListen(const std::string& reason);

    CouponOrVideo offer;
};
