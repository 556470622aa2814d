#include "game/startup/intro/VideoIntroController.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Tween.h"
#include "engine/ui/Picture.h"
#include "game/startup/intro/LoadNextSceneAsync.h"

REGISTER(VideoIntroController);

static constexpr std::string_view watchedKey = "KV_INTRO_WATCHED";

bool VideoIntroController::Watched() { return Preferences::Hidden().GetBool(watchedKey); }

void VideoIntroController::OnCreate() {
    if (background) background->SetActive(!Watched());
}

void VideoIntroController::OnFirstFrame() {
    if (Watched()) loadNextScene->ActivateLoadedScene(0.5f);
    else StartRoutine(Play());
}

Routine VideoIntroController::Play() {
    co_await EndOfFrame{};
    if (videoPlayer) videoPlayer->SetActive(true);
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
    if (fade) Tween::To(fade.Get(), [this] { return fade->GetAlpha(); }, [this](float to) { fade->SetAlpha(to); }, 1.f, 0.3f, Clock::Real).SetEase(Ease::OutBack);
    Tween::Scale(*logo, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void VideoIntroController::HideLogo() {
    Element* element = logo->Get<Element>();
    Tween::To(element, [element] { return element->GetAlpha(); }, [element](float to) { element->SetAlpha(to); }, 0.f, 0.3f, Clock::Real).SetEase(Ease::InBack);
}
