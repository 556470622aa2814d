#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"

REGISTER(TD_TrainDetourManager);

static constexpr float secondsOfLastHorn = 10;

void TD_TrainDetourManager::BeginAnew() {
    auto& train = *TheSidegames().trainDetour;
    timeTrainDetour = train.trainDetourDuration.GetTotalSeconds();
    delayToStart = train.timeToStartGame;
    aimedFor = 0;
    train.ResetPoints();
    SetState(TD_State::Loading);
}

void TD_TrainDetourManager::OnFrame() {
    float seconds = Time::UnscaledDelta();
    if (IsPlaying() || state == TD_State::Loading) UpdateTutorial(seconds);
    if (state == TD_State::Loading && (delayToStart -= seconds) <= 0 && !Input::GetTouches().empty()) StartGame();
    if (!IsPlaying()) return;
    timeTrainDetour = std::max(0.f, timeTrainDetour - seconds);
    if (timeTrainDetour < secondsOfLastHorn && !std::exchange(horn, true)) KV_AudioHelper::Play(SFX_TrainHorn);
    if (timeTrainDetour <= 0) StopGame();
}

void TD_TrainDetourManager::StartGame() {
    KV_AudioHelper::Play(SFX_TrainHorn);
    playingAudio = KV_AudioHelper::PlayLooped(SFX_BackgroundSound);
    SetState(TD_State::Playing);
}

void TD_TrainDetourManager::StopGame() {
    if (state == TD_State::GameOver) return;
    requestShowHideTutorial.Raise(tutorialOpened = false);
    KV_AudioHelper::Play(SFX_TrainStops);
    playingAudio.Stop();
    SetState(TD_State::GameOver);
}

void TD_TrainDetourManager::SetPaused(bool to) {
    if (state == TD_State::GameOver || to == (state == TD_State::Paused)) return;
    if (to) beforePause = state;
    SetState(to ? TD_State::Paused : beforePause);
}

void TD_TrainDetourManager::SetState(TD_State to) {
    state = to;
    onChangeState.Raise(to);
}

/// From the beginning until he has turned the gun for a moment: whoever only taps is told, too. Later when he leaves it alone.
void TD_TrainDetourManager::UpdateTutorial(float seconds) {
    constexpr float secondsToLearn = 0.3f;
    auto& touches = Input::GetTouches();
    cont = touches.empty() ? cont + seconds : 0;
    if (!touches.empty() && touches.front().delta.x != 0) aimedFor += seconds;
    bool isNeeded = aimedFor < secondsToLearn || cont >= TheSidegames().trainDetour->timeShowTutorial;
    if (std::exchange(tutorialOpened, isNeeded) != isNeeded) requestShowHideTutorial.Raise(isNeeded);
}
