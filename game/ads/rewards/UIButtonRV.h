// A button that is paid with a coupon, or with a video by whoever has none:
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
    Ref<KV_SkeletalButton> skeletalButton;  // its own, if nobody says
    LocalizedString buttonText;
    CallList<> OnPurchase;
    CallList<> OnPurchaseOff;  // pressed while there is neither

    void UpdateButtons();
    void SayWhyNot();  // for OnPurchaseOff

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
