// The button that opens the offer of the day, with the time left. It is hidden while there is no such offer.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Routine.h"

class Label;

class ButtonOfferOfTheDay : public Component {
public:
    Needed<SceneObject> button;
    Needed<Label> timeText;
    float refreshInterval = 1;  // real seconds

    FIELDS(ButtonOfferOfTheDay, Component, button, timeText, refreshInterval)

protected:
    void OnEnable() override { StartRoutine(KeepFresh()); }

private:
    Routine KeepFresh();
    void Refresh();
    std::int64_t lastSeconds = -1;
};
