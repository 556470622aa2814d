// The button that leads to the offer of the day, with the time that is left. It is only there while there is such an offer.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Routine.h"

class Label;
class OfferOfTheDay;

class ButtonOfferOfTheDay : public Component {
public:
    Usual<OfferOfTheDay> offerOfTheDay{"OfferOfTheDay"};
    Usual<SharedBool> inTutorial, challengeMode;  // not now
    Needed<SceneObject> button;
    Needed<Label> timeText;
    float refreshInterval = 1;  // true seconds

    FIELDS(ButtonOfferOfTheDay, Component, offerOfTheDay, inTutorial, challengeMode, button, timeText, refreshInterval)

protected:
    void OnEnable() override { StartRoutine(KeepFresh()); }

private:
    Routine KeepFresh();
    void Refresh();
    std::int64_t lastSeconds = -1;
};
