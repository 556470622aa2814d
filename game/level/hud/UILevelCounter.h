// What a level counts: the kills of a wave, or the time that is left.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/level/LevelShared.h"

class Label;

class UILevelCounter : public Component {
public:
    float timeToStartEnd = 5;
    Needed<Label> timerText, counterText;
    Needed<SlotCounterEvent> updateCounter;
    Needed<SharedVoidEvent> startTimer, hideCounter;
    Needed<SharedBool> showCounter;
    Needed<SharedFloat> timedGameValue;

    void ShowTimer();
    void Hide();
    static std::string GetTimeText(float seconds);

    FIELDS(UILevelCounter, Component, timeToStartEnd, timerText, counterText, updateCounter, startTimer, hideCounter, showCounter, timedGameValue)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool counterOn = false, startedEnd = false;
};
