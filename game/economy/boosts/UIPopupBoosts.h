// The window in which the player starts his boosts: a card for each, with what it does, its level and its price.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/windows/UIGenericWindow.h"

class BoostSO;
class Label;
class Picture;
class Speed2XBoost;
class UICouponOrVideo;
class UILock;

class UIBoost : public Component {
public:
    Needed<Picture> icon;
    Needed<Label> titleText, descriptionText, levelText, usesText;
    Needed<Picture> progressBar;       // uses until the next level
    Needed<UICouponOrVideo> activateButton;
    Needed<SceneObject> panelActive;   // in place of the button while it runs
    Needed<Picture> fillBar;
    Needed<Label> timeText;
    Needed<UILock> panelLocked;        // in place of both, until it is unlocked

    void Setup(const Ref<BoostSO>&);
    const Ref<BoostSO>& GetBoost() const { return boost; }

    FIELDS(UIBoost, Component, icon, titleText, descriptionText, levelText, usesText, progressBar, activateButton, panelActive, fillBar,
           timeText, panelLocked)

protected:
    void OnFrame() override;

private:
    void Refresh();

    Ref<BoostSO> boost;
};

class UIPopupBoosts : public UIGenericWindow {
public:
    Needed<Template> boostCard;
    Needed<SceneObject> contentBoosts;
    int levelStartToOffer = 9;
    Needed<SceneObject> refOfferBoosts;  // coupons for whoever has none left

    FIELDS(UIPopupBoosts, UIGenericWindow, boostCard, contentBoosts, levelStartToOffer, refOfferBoosts)

protected:
    void OnOpen() override;
};

/// Offers the double speed once more, in the break after it has ended.
class UIPopupSpeedBoost : public UIGenericWindow {
public:
    Usual<Speed2XBoost> speed2XBoost;

    FIELDS(UIPopupSpeedBoost, UIGenericWindow, speed2XBoost)

protected:
    void OnStart() override;

private:
    void OpenIfStillOver();
};
