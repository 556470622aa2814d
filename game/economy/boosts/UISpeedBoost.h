// The button for the double speed: a coupon or a video starts it, and while it runs the button pauses and resumes it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Button;
class Label;
class Picture;
class Speed2XBoost;
class UICouponOrVideo;

class UISpeedBoost : public Component {
public:
    Usual<Speed2XBoost> speed2XBoost;
    Needed<UICouponOrVideo> offer;
    Needed<Button> pauseButton;
    Needed<Picture> pauseIcon;
    Needed<SceneObject> panelBar;  // hidden if the speed has no end: it was bought for ever, or comes with a subscription
    Needed<Picture> fillBar;
    Needed<Label> progressText;

    FIELDS(UISpeedBoost, Component, speed2XBoost, offer, pauseButton, pauseIcon, panelBar, fillBar, progressText)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void Refresh();
    void TogglePause();
};
