/*
 * Decides on the first frame, by a saved flag, between the next scene at once and a timed routine.
 * The routine sets the flag near its end, so an intro that is broken off before that plays again
 * at the next start.
 */
#include "game/spare/loading/VideoIntroController.h"
#include "engine/prefs/Preferences.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Element.h"
#include "game/spare/loading/LoadNextSceneAsync.h"

REGISTER(VideoIntroController);

static constexpr std::string_view watchedKey = "KV_INTRO_WATCHED";

bool VideoIntroController::Watched() { return Preferences::Hidden().GetBool(watchedKey); }

void VideoIntroController::OnCreate() {
    if (background) background->SetActive(!Watched());
}

void VideoIntroController::OnFirstFrame() {
    if (Watched()) loadNextScene->ActivateLoadedScene(0);
    else StartRoutine(Play());
}

Routine VideoIntroController::Play() {
    co_await EndOfFrame{};
    if (videoPlayer) videoPlayer->SetActive(true);
    // The waits follow one another: by default the logo comes after 3.5 s, begins to fade at 4.5
    // s, and the next scene is activated at 4.8 s.
    co_await Seconds{timeToShowLogo};
    ShowLogo();
    co_await Seconds{timeToHideLogo};
    HideLogo();
    co_await Seconds{timeToLoadNextScene};
    Preferences::Hidden().SetBool(watchedKey, true);
    if (background) background->SetActive(false);
    loadNextScene->ActivateLoadedScene(0.1f);
}

void VideoIntroController::ShowLogo() {
    if (fade) ElementTween::Fade(*fade, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
    Tween::Scale(logo->GetObject(), 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

// Lasts as long as the default timeToLoadNextScene; with a shorter wait the scene is activated in
// mid-fade.
void VideoIntroController::HideLogo() { ElementTween::Fade(*logo, 0, 0.3f, Clock::Real).SetEase(Ease::InBack); }
