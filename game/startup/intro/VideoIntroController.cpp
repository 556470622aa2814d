#include "game/startup/intro/VideoIntroController.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Prompts.h"
#include "engine/time/Ease.h"
#include "engine/ui/Element.h"
#include "game/startup/intro/LoadNextSceneAsync.h"
#include "game/startup/intro/TitlePicture.h"

REGISTER(VideoIntroController);

static constexpr std::string_view watchedKey = "KV_INTRO_WATCHED";

bool VideoIntroController::Watched() { return Preferences::Hidden().GetBool(watchedKey); }

static constexpr float fadeSeconds = 0.3f;

/// At this alpha the scene behind the curtain is already drawn, which takes longest the first time, but not yet visible.
static constexpr float almostClosed = 0.997f;

/// Animates with limited steps: the first frames of a scene take long, and the animation must not jump.
static Routine Glide(float seconds, std::function<void(float)> show) {
    for (float time = 0; time < seconds;) {
        co_await NextFrame{};
        time += std::min(Time::UnscaledDelta(), 0.05f);
        show(std::min(time / seconds, 1.f));
    }
}

Routine VideoIntroController::Play() {
    Ref title = TheWorld().Find<TitlePicture>();
    Ref logo = title->name;
    for (auto* one : {&GetObject(), &logo->GetObject()}) TheWorld().Keep(*one);
    title->SetEnabled(false);  // frames keep their usual pace while the player watches
    co_await EndOfFrame{};
    co_await ShowName(logo);
    Preferences::Hidden().SetBool(watchedKey, true);
    loadNextScene->ActivateLoadedScene(0);
    co_await WaitForTitle(logo, title);
    co_await Leave(logo);
    Destroy(logo->GetObject());
    Destroy(GetObject());
}

/// Shrinks the name away from the title, and lets it grow again on the curtain.
Routine VideoIntroController::ShowName(Ref<Element> logo) {
    co_await Glide(fadeSeconds, [logo](float share) { logo->GetObject().SetLocalScale(Vector3(1 - Evaluate(Ease::InCubic, share))); });
    co_await RealSeconds{double(timeToShowLogo)};
    logo->SetAnchoredPosition({0, -0.3f * logo->GetSize().y});
    co_await Glide(fadeSeconds, [this, logo](float share) {
        fade->SetAlpha(share);
        logo->GetObject().SetLocalScale(Vector3(0.9f * Evaluate(Ease::OutBack, share)));  // WaitForTitle() enlarges it a little more
    });
    co_await RealSeconds{double(timeToHideLogo)};
}

/// Waits until the title's scene is gone. While the device asks the player something, the curtain lifts to show the title again.
Routine VideoIntroController::WaitForTitle(Ref<Element> logo, Ref<TitlePicture> title) {
    for (float lifted = 0; title; co_await NextFrame{}) {
        float step = std::min(Time::UnscaledDelta(), 0.05f) / fadeSeconds;
        lifted = std::clamp(lifted + (ServicePrompts::GetShown() ? step : -step), 0.f, 1.f);
        fade->SetAlpha(1 - lifted);
        logo->SetAnchoredPosition({0, -0.3f * (1 - lifted) * logo->GetSize().y});
        logo->GetObject().SetLocalScale(Vector3(0.9f + 0.1f * lifted));
        title->SetEnabled(lifted == 0);
    }
}

Routine VideoIntroController::Leave(Ref<Element> logo) {
    fade->SetAlpha(almostClosed);
    co_await EndOfFrame{};
    co_await Glide(timeToLoadNextScene, [this, logo](float share) {
        logo->SetAlpha(1 - 2 * share);  // the name fades first, so that it never covers other texts
        fade->SetAlpha(std::min(2 - 2 * share, almostClosed));
    });
}
