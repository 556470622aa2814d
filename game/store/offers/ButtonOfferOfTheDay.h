// The button that leads to the offer of the day, with the time that is left. It is only there while there is such an offer.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Routine.h"

class Label;

class ButtonOfferOfTheDay : public Component {
public:
    Needed<SceneObject> button;
    Needed<Label> timeText;
    float refreshInterval = 1;  // true seconds

    FIELDS(ButtonOfferOfTheDay, Component, button, timeText, refreshInterval)

protected:
    void OnEnable() override { StartRoutine(KeepFresh()); }

private:
    Routine KeepFresh();
    void Refresh();
    std::int64_t lastSeconds = -1;
};
