// The button of the camp's boost (CampBoost), for a coupon or a video: how much more the buildings would produce, how long, and how
// often it can still be used.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class Label;
class Picture;
class UICouponOrVideo;

class UICampBoost : public Component {
public:
    Needed<UICouponOrVideo> button;
    Needed<Label> progressText, rvUseText;  // "+80% · 30m", while it runs "+80% · 29:59"; "3/4"
    Needed<SceneObject> contentBar;         // while it runs
    Needed<Picture> fill;

    FIELDS(UICampBoost, Component, button, progressText, rvUseText, contentBar, fill)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdateVisual();
    void UpdateTime();
    Interval cont{0.5f};
};
