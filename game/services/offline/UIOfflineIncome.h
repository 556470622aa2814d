// Greets a player who comes back: how long he was away, what his gang brought meanwhile and who how much, what else happened, and
// what comes next. He takes it, or more of it for a coupon or a video; if nobody touches anything it is collected by itself, but
// never while a video runs.
#pragma once
#include "game/allies/types.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_SoundSet;
class Label;
class OfflineIncomeManager;
class Picture;
class TabData;
class Template;
class UICouponOrVideo;

/// One of the gang, and what he brought.
class UIHauler : public Component {
public:
    Needed<Picture> face;
    Needed<Label> amount;
    void Show(const SavedAlly&, double share);  // none: the hero himself
    FIELDS(UIHauler, Component, face, amount)
};

class UIOfflineIncome : public UIWindow {
public:
    UIOfflineIncome() { staysAtGameOver = pauseGame = true; }
    float autoCloseTime = 20;  // true seconds without any input
    Needed<Label> subtitleText, incomeText, limitText, multiplyText;
    Needed<Label> nextText;
    Needed<SceneObject> news;   // what waits for him, a line each
    Needed<Template> newsLine;  // with an "Icon" and a "Title"
    std::vector<Ref<UIHauler>> haulers;  // as many as are shown; the strongest first
    Needed<Button> collectButton;
    Needed<UICouponOrVideo> doubleButton;
    Ref<KV_SoundSet> claimSFX;

    FIELDS(UIOfflineIncome, UIWindow, autoCloseTime, subtitleText, incomeText, limitText, multiplyText, nextText, news, newsLine,
           haulers, collectButton, doubleButton, claimSFX)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnOpen() override;

private:
    std::string GetNext() const;
    void ShowHaul(double income);
    void ShowNews();
    void Collect();
    void Claim(int multiplier, CouponOrVideo::Offer paidWith);

    Ref<OfflineIncomeManager> manager;
    float inactivityTimer = 0;
    bool wasRefused = false;
};
