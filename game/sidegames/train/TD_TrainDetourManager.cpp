#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/services/Prompts.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"

REGISTER(TD_TrainDetourManager);

static constexpr float secondsOfLastHorn = 10, secondsOfEvening = 24;

void TD_TrainDetourManager::OnFirstFrame() {
    auto& train = *TheSidegames().trainDetour;
    timeTrainDetour = train.trainDetourDuration.GetTotalSeconds();
    delayToStart = train.timeToStartGame;
    train.ResetPoints();
}

bool TD_TrainDetourManager::IsPlaying() const { return state == TD_State::Playing && !ServicePrompts::GetShown(); }

void TD_TrainDetourManager::OnFrame() {
    float seconds = Time::UnscaledDelta();
    if (state == TD_State::Loading && (delayToStart -= seconds) <= 0) StartGame();
    if (!IsPlaying()) return;
    UpdateTutorial(seconds);
    timeTrainDetour = std::max(0.f, timeTrainDetour - seconds);
    if (timeTrainDetour < secondsOfEvening) evening->SetActive(true);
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

void TD_TrainDetourManager::LoseGame() {
    wasReached = true;
    StopGame();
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

/// Shows the hint how to aim when the player hasn't touched the screen for a while.
void TD_TrainDetourManager::UpdateTutorial(float seconds) {
    cont = Input::GetTouches().empty() ? cont + seconds : 0;
    bool isNeeded = cont >= TheSidegames().trainDetour->timeShowTutorial;
    if (std::exchange(tutorialOpened, isNeeded) != isNeeded) requestShowHideTutorial.Raise(isNeeded);
}
