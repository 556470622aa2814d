/*
 * Shows the state of a run without deciding anything about it, apart from pausing it while the
 * question is open. Kills arrive as events and lead to UpdateScore(), whereas the time is read
 * anew each frame. The events are connected on the first frame, which also hides the panel until
 * the run starts.
 */
#include "game/sidegames/train/TD_LevelCounter.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/audio_fx/props/PulsingObject.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(TD_LevelCounter);

void TD_LevelCounter::OnFirstFrame() {
    if (pulsing) pulsing->Stop();
    TheSidegames().trainDetour->OnZombieDie.Register(this, &TD_LevelCounter::UpdateScore);
    run->requestShowHideTutorial.Register(this, [this](bool isShown) { tutorial->SetActive(isShown); });
    // The panel stays visible during a pause, so the player still sees the score behind the
    // question.
    run->onChangeState.Register(this, [this](TD_State state) { panel->SetActive(state == TD_State::Playing || state == TD_State::Paused); });
    question->OnOpenEvent.Register(this, [this] { run->SetPaused(true); });
    // Tied to the window's closing rather than to an answer, so the run resumes however the
    // question is closed.
    question->OnCloseEvent.Register(this, [this] { run->SetPaused(false); });
    tutorial->SetActive(false);
    panel->SetActive(false);
    UpdateScore();
}

void TD_LevelCounter::OnFrame() {
    int left = int(run->TimeLeft());
    // Whole seconds, rounded down: 65.9 gives "01:05". The fixed 0 in front assumes runs shorter
    // than ten minutes.
    timerText->SetText(fmt::format("0{}:{:02}", left / 60, left % 60));
    // Swings between -260 and 260, about once in two seconds.
    if (finger && tutorial->IsActive()) finger->SetAnchoredPosition({float(std::sin(Time::Unscaled() * 3)) * 260, 0});
    bool isEnding = run->IsPlaying() && run->TimeLeft() <= timeToStartEnd;
    // The exchange is reached only in the last seconds. It returns false the first time and true
    // afterwards, so the tint and the pulse start once instead of every frame.
    if (!isEnding || std::exchange(startedEnd, true)) return;
    timerText->SetColor(colorNormal);
    ElementTween::Tint(*timerText, colorPulse, 0.3f, Clock::Real).SetEase(Ease::Linear);
    if (pulsing) pulsing->Play();
}

void TD_LevelCounter::Close() {
    // After the end of a run there is nothing left to pause or leave, so no question appears.
    if (run->State() != TD_State::GameOver) question->Open();
}

void TD_LevelCounter::UpdateScore() {
    auto& train = *TheSidegames().trainDetour;
    killsText->SetText(fmt::format("{}", train.Kills()));
    highscore->SetText(fmt::format("{}", train.HighScore()));
    newHighscore->SetActive(train.BeatHighestScore());
    // Zero is a multiple of every step, so it is excluded, or the first display would celebrate.
    // The step itself must not be 0.
    if (train.Kills() > 0 && train.Kills() % step == 0) Celebrate();
}

/// Enlarges and tints the number of kills, and plays the train's whistle.
void TD_LevelCounter::Celebrate() {
    KV_AudioHelper::Play(stepSound);
    // Scaling belongs to the object and tinting to the label, so both have to be cleared.
    // Otherwise a celebration still running would work against the new one.
    Tween::KillAll(&killsText->GetObject());
    Tween::KillAll(killsText.Get());
    Tween::Scale(killsText->GetObject(), 1, 0.5f, Clock::Real).SetFrom(Vector3(2.4f)).SetEase(Ease::OutBounce);
    killsText->SetColor(colorPulse);
    ElementTween::Tint(*killsText, {1, 1, 1, 1}, 0.7f, Clock::Real).SetEase(Ease::InQuad);
}
