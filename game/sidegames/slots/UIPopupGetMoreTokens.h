// The window that offers more tokens for the slot machine: for a coupon or a video, or in the store.
#pragma once
#include "engine/time/Interval.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;
class UICouponOrVideo;

class UIPopupGetMoreTokens : public UIGenericWindow {
public:
    Needed<UICouponOrVideo> collectRVToken;
    Needed<Label> rechargeTimeText, amountTokens;

    FIELDS(UIPopupGetMoreTokens, UIGenericWindow, collectRVToken, rechargeTimeText, amountTokens)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;

private:
    void UpdateVisual();

    Interval refresh{1};
};
