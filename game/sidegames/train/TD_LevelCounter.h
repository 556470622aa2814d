// What the player sees during a run: the time that is left, whom he has shot, the best score, and how to aim if he doesn't.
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
    Needed<UIWindow> question;  // whether he really wants to leave; the ride waits meanwhile
    Ref<Element> finger;  // shows how
    Ref<PulsingObject> pulsing;
    Color colorNormal{1, 1, 1}, colorPulse{1, 0, 0};
    float timeToStartEnd = 5;  // seconds: from then on it presses
    int step = 10;             // of so many he has shot one more time
    Ref<KV_SoundSet> stepSound;

    void Close();  // he has had enough, perhaps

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
