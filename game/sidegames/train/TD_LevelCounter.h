// The display during a run of the train defence: time left, kills, the best score, and a hint how to aim if the player doesn't.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class Element;
class KV_SoundSet;
class Label;
class PulsingObject;
class TD_TrainDetourManager;
class UIWindow;

class TD_LevelCounter : public Component {
public:
    Needed<TD_TrainDetourManager> run;
    Needed<Label> timerText, killsText, highscore;
    Needed<SceneObject> newHighscore, panel, tutorial;
    Needed<UIWindow> question;  // asks whether to leave; the run is paused meanwhile
    Ref<Element> finger;  // moves sideways, as part of the hint
    Ref<PulsingObject> pulsing;
    Color colorNormal{1, 1, 1}, colorPulse{1, 0, 0};
    float timeToStartEnd = 5;  // the timer pulses during the last seconds
    int step = 10;             // celebrates whenever the kills reach a multiple of this
    Ref<KV_SoundSet> stepSound;

    void Close();  // asks whether to leave

    FIELDS(TD_LevelCounter, Component, run, timerText, killsText, highscore, newHighscore, panel, tutorial, question, finger, pulsing, colorNormal,
           colorPulse, timeToStartEnd, step, stepSound)
    OPERATIONS(TD_LevelCounter, Close)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdateScore();
    void Celebrate();
    bool startedEnd = false;
};
