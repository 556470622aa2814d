// The button that collects a TimedSupply. Until it is ready, the button shows the time left.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class KV_SkeletalButton;
class TimedSupply;

class UITimedSupply : public Component {
public:
    Needed<TimedSupply> timedSupply;
    Needed<KV_SkeletalButton> button;
    Ref<SceneObject> alert;

    FIELDS(UITimedSupply, Component, timedSupply, button, alert)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdateButton();
    Interval update = Interval::FromNowOn(1);
};
