// In a level against time: shows how many waves are over, and the time that is left, whose last seconds are red.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"

class KV_SoundSet;
class Label;

class UILevelCounter : public Component {
public:
    float timeToStartEnd = 5;  // seconds before the end
    Color colorNormal{1, 1, 1, 1}, colorPulse{1, 0, 0, 1};
    Needed<Label> timerText, counterText;
    Usual<KV_SoundSet> SFX_LastSeconds;  // played once for each of the last seconds
    TextWith<1> timerWords, counterWords;  // {0}: the time that is left; the waves that are over, of how many

    void ShowTimer();
    void UpdateCounter(Vector2Int reached);
    void Hide();

    FIELDS(UILevelCounter, Component, timeToStartEnd, colorNormal, colorPulse, timerText, counterText, SFX_LastSeconds, timerWords, counterWords)
    OPERATIONS(UILevelCounter, ShowTimer, Hide)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ShowTime();
    void StopPulsing();

    Tween colorAnimation, pulsing;
    int secondsLeft = 0;
    bool startedEnd = false, counterOn = false;
};

/// 65.5 is "01:05".
std::string LevelTimeText(float seconds);
