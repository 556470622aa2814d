// The window in which the player starts boosts: a card for each, with its effect, its level and its price.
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
    Needed<Picture> progressBar;       // share of the uses needed for the next level
    Needed<UICouponOrVideo> activateButton;
    Needed<SceneObject> panelActive;   // shown instead of the button while the boost runs
    Needed<Picture> fillBar;
    Needed<Label> timeText;
    Needed<UILock> panelLocked;        // shown instead of both until the boost is unlocked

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
    Needed<SceneObject> refOfferBoosts;  // a pack of coupons from the store, shown from level levelStartToOffer on

    FIELDS(UIPopupBoosts, UIGenericWindow, boostCard, contentBoosts, levelStartToOffer, refOfferBoosts)

protected:
    void OnOpen() override;
};

/// Offers the double speed again when it has run out, in the next break between levels.
class UIPopupSpeedBoost : public UIGenericWindow {
public:
    Usual<Speed2XBoost> speed2XBoost;
    Needed<Label> question;  // says how long it would last

    FIELDS(UIPopupSpeedBoost, UIGenericWindow, speed2XBoost, question)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void OpenIfStillOver();
};
