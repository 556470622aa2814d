// One run of the train defence, from the departure until the time is up, a zombie reaches the train, or the player leaves. The
// battle and the game's time stand still meanwhile: everything here moves by real time.
#pragma once
#include "engine/shared/Event.h"
#include "engine/object/Component.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include "game/sidegames/types.h"

class KV_SoundSet;

class TD_TrainDetourManager : public Component {
public:
    Needed<SceneObject> evening;  // activated when evening falls
    Ref<KV_SoundSet> SFX_BackgroundSound, SFX_TrainHorn, SFX_TrainStops;

    Event<TD_State> onChangeState;
    Event<bool> requestShowHideTutorial;  // whether to show the hint how to aim

    TD_State State() const { return state; }
    bool IsPlaying() const;  // and no window of the device or the store covers the run
    float TimeLeft() const { return timeTrainDetour; }  // seconds
    bool WasReached() const { return wasReached; }  // a zombie has ended the run
    void StopGame();
    void LoseGame();  // a zombie has reached the train
    void SetPaused(bool);

    FIELDS(TD_TrainDetourManager, Component, evening, SFX_BackgroundSound, SFX_TrainHorn, SFX_TrainStops)
    OPERATIONS(TD_TrainDetourManager, StopGame)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override { playingAudio.Stop(); }

private:
    void StartGame();
    void SetState(TD_State);
    void UpdateTutorial(float seconds);

    TD_State state = TD_State::Loading, beforePause = state;
    float delayToStart = 0, timeTrainDetour = 0;
    float cont = 0;  // seconds without a touch
    bool tutorialOpened = false, horn = false, wasReached = false;
    KV_PlayingAudio playingAudio;
};
