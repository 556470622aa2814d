// The window that greets a player who comes back: how long he was away, his offline income and each ally's share of it, what else
// has happened, and what comes next. He collects the income, or a multiple of it for a coupon or a video. Without any input it is
// collected by itself after a while, but never while a video runs.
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

/// An ally's face, and his share of the income.
class UIHauler : public Component {
public:
    Needed<Picture> face;
    Needed<Label> amount;
    void Show(const SavedAlly&, double share);  // an empty ally stands for the hero
    FIELDS(UIHauler, Component, face, amount)
};

class UIOfflineIncome : public UIWindow {
public:
    UIOfflineIncome() { staysAtGameOver = pauseGame = true; }
    float autoCloseTime = 20;  // real seconds without any input
    Needed<Label> subtitleText, incomeText, limitText, multiplyText;
    Needed<Label> nextText;
    Needed<SceneObject> news;   // holds a line for each thing that waits for the player
    Needed<Template> newsLine;  // with an "Icon" and a "Title"
    std::vector<Ref<UIHauler>> haulers;  // the places for allies; the strongest comes first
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
