/*
 * Turns level events into panels, texts and hints. The end menu waits, then raises a request that
 * a panel can listen to; the win and lose panels set shared flags as they open, by which their
 * stars and buttons can be shown. The tutorial panel adds up its own time and asks its
 * KV_TutorialType for the sprite of that moment. In all of them a KV_UISettings, if given,
 * replaces the part's own options.
 */
#include "game/spare/kit/KV_LevelPanels.h"
#include "engine/input/Input.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(KV_EndLevelMenu);
REGISTER(KV_LevelLabel);
REGISTER(KV_WinPanel);
REGISTER(KV_LosePanel);
REGISTER(KV_TutorialType);
REGISTER(KV_TutorialPanel);

void KV_EndLevelMenu::OnCreate() {
    if (onLevelWinEvent) onLevelWinEvent->Register(this, &KV_EndLevelMenu::ShowWinPanel);
    if (onLevelLoseEvent) onLevelLoseEvent->Register(this, &KV_EndLevelMenu::ShowLosePanel);
    if (onLevelEnd) onLevelEnd->Register(this, &KV_EndLevelMenu::HidePanels);
}

void KV_EndLevelMenu::ShowWinPanel() {
    float delay = settings ? settings->showWinPanelDelay.GetValue() : showWinPanelDelay.GetValue();
    // The delay runs on the scaled clock, so it stretches when the game is slowed down.
    After(this, delay, Clock::Scaled, Handler<>(this, &KV_EndLevelMenu::OpenWinPanel));
}

void KV_EndLevelMenu::ShowLosePanel() {
    float delay = settings ? settings->showLosePanelDelay.GetValue() : showLosePanelDelay.GetValue();
    After(this, delay, Clock::Scaled, Handler<>(this, &KV_EndLevelMenu::OpenLosePanel));
}

void KV_LevelLabel::OnCreate() {
    if (onLevelLoadedEvent) onLevelLoadedEvent->Register(this, &KV_LevelLabel::ShowLabel);
    if (onGameplayEndEvent) onGameplayEndEvent->Register(this, &KV_LevelLabel::HideLabel);
}

void KV_LevelLabel::ShowLabel() {
    if (currentLevel) label->SetText(fmt::format("{} {}", settings ? settings->levelLabelText : labelText, currentLevel->GetValue()));
}

void KV_LevelLabel::HideLabel() { if (settings ? settings->hideLevelLabelOnEndScreen : hideOnLevelEnd.GetValue()) label->SetText(""); }

void KV_WinPanel::OnOpen() {
    bool hasStars = settings ? settings->useStars : useStars.GetValue();
    int won = starsAcquired.GetValue();
    SetIfSet(useStarsVI, hasStars);
    // Another try makes sense only while a star is missing: of three stars, two won show the
    // button and three hide it.
    SetIfSet(showRetryButtonVI, hasStars && won < int(stars.size()));
    // Two won of three set true, true, false. Without stars the flags keep their last values.
    for (int i = 0; hasStars && i < int(stars.size()); ++i) stars[i]->SetValue(i < won);
}

void KV_LosePanel::OnOpen() { SetIfSet(showSkipButtonVI, settings ? settings->showSkipButton : showSkipButton.GetValue()); }

Ref<Sprite> KV_TutorialType::GetSprite(float time) const {
    if (sprites.empty()) return nullptr;
    float total = 0, sum = 0;
    for (float count : frames) total += count;
    // Wraps the time round so that the series repeats. With fps 60 and frames {10, 20}, 0.75
    // seconds are frame 45, which becomes 15; the sums are 10 and 30, so the second sprite is
    // chosen.
    float frame = total > 0 ? std::fmod(fps * time, total) : 0;
    // The shorter list sets the limit, so lists of unequal length can't be read past their end.
    for (std::size_t i = 0; i < std::min(frames.size(), sprites.size()); ++i)
        if (sum += frames[i]; frame <= sum) return sprites[i];
    return sprites.front();
}

void KV_TutorialPanel::OnFirstFrame() {
    if (showHideRequest) showHideRequest->Register(this, &KV_TutorialPanel::ShowHide);
    if (settings ? settings->showTutorialOnStart : showOnStart.GetValue()) Show();
}

void KV_TutorialPanel::Show() {
    // Must come before ShowPicture(), or the hint would open at the picture where it last stopped.
    Restart();
    ShowPicture();
    tutorialImage->GetObject().SetActive(true);
    auto& type = settings ? settings->tutorialType : tutorialType;
    if (!tutorialText || !type) return;
    tutorialText->SetText(type->text);
    tutorialText->GetObject().SetActive(settings ? settings->showTutorialText : showTutorialText.GetValue());
}

void KV_TutorialPanel::ShowPicture() {
    if (auto& type = settings ? settings->tutorialType : tutorialType) tutorialImage->SetSprite(type->GetSprite(time));
}

void KV_TutorialPanel::Hide() {
    tutorialImage->GetObject().SetActive(false);
    if (tutorialText) tutorialText->GetObject().SetActive(false);
}

void KV_TutorialPanel::OnFrame() {
    // The image's active state is also the sign that the hint is running: once hidden, its time
    // stands still.
    if (!tutorialImage->GetObject().IsActive()) return;
    time += Time::Delta() * (settings ? settings->tutorialSpeedMultiplier : speedMultiplier.GetValue());
    ShowPicture();
    bool hides = settings ? settings->hideTutorialOnTouch : hideOnTouch.GetValue();
    // Only a touch that begins in this frame counts, so a finger already resting on the screen
    // doesn't hide the hint.
    if (hides && !Input::GetTouches().empty() && Input::GetTouches().front().phase == TouchPhase::Began) Hide();
}
