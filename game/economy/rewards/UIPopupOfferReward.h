// The popup that offers something for a coupon or a video, and which the player can refuse. To make an offer, raise
// TheEconomy().offerReward.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "game/ads/types.h"
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;
class UICouponOrVideo;

struct PopupOfferRewardData {
    std::string Title, Description;
    ::RewardRequest RewardRequest{};
    UIRenderObjectData ObjectToRender;
    std::function<void()> Accept, Recuse;  // one of the two is called, once, maybe when the caller is already gone
    FIELDS(PopupOfferRewardData, NoBase, Title, Description, RewardRequest, ObjectToRender)
};
using PopupOfferRewardDataEvent = SharedEvent<PopupOfferRewardData>;

class UIPopupOfferReward : public UIGenericWindow {
public:
    UIPopupOfferReward() { staysAtGameOver = true; }
    Needed<Label> titleText, descriptionText;
    Needed<UICouponOrVideo> buttonAccept;
    Needed<Button> buttonRecuse;
    float timeToAppearButtonSkip = 1;  // real seconds

    FIELDS(UIPopupOfferReward, UIGenericWindow, titleText, descriptionText, buttonAccept, buttonRecuse, timeToAppearButtonSkip)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Show(const PopupOfferRewardData&);
    bool Accept();

    PopupOfferRewardData offer;
    Tween delayToShowSkipButton;
};
