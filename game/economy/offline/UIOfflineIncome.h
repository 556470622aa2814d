// Greets a player who comes back: how long he was away, and what that has earned. He takes it, or more of it for a coupon or a
// video; if nobody touches anything it is collected by itself, but never while a video runs.
#pragma once
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_SoundSet;
class Label;
class OfflineIncomeManager;
class UICouponOrVideo;

class UIOfflineIncome : public UIWindow {
public:
    float autoCloseTime = 20;  // true seconds without any input
    Needed<Label> subtitleText, incomeText, limitText, multiplyText;
    Needed<Button> collectButton;
    Needed<UICouponOrVideo> doubleButton;
    Ref<KV_SoundSet> claimSFX;

    FIELDS(UIOfflineIncome, UIWindow, autoCloseTime, subtitleText, incomeText, limitText, multiplyText, collectButton, doubleButton, claimSFX)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Collect();
    void Claim(int multiplier, bool byCoupon);

    Ref<OfflineIncomeManager> manager;
    float inactivityTimer = 0;
};
