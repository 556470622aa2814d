// The boosts on the battle's screen: the button that opens their window, and for each running boost a sign with the time left.
// The button for the double speed beside them is a UISpeedBoost.
#pragma once
#include "engine/data/Template.h"

class BoostSO;
class KV_UtilityAnimations;
class Label;
class Picture;

/// The sign of one boost, visible while the boost runs.
class UIBoostView : public Component {
public:
    Needed<Picture> icon, fillBar;
    Needed<Label> timeText;
    Needed<KV_UtilityAnimations> motion;

    void Setup(const Ref<BoostSO>&);

    FIELDS(UIBoostView, Component, icon, fillBar, timeText, motion)

protected:
    void OnFrame() override;

private:
    void Show();

    Ref<BoostSO> boost;
    float shownSeconds = -1;
    bool isShown = false;
};

class UIBoosts : public Component {
public:
    Needed<Template> boostView;
    Needed<SceneObject> contentViews;
    Needed<SceneObject> openButton;  // visible once a boost is unlocked; blue while the player has coupons

    FIELDS(UIBoosts, Component, boostView, contentViews, openButton)

protected:
    void OnFirstFrame() override;

private:
    void ShowButton();

    std::vector<Ref<BoostSO>> boosts;
};
