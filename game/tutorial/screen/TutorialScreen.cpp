#include "game/tutorial/screen/TutorialScreen.h"
#include "engine/data/Registry.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/tutorial/data/TutorialHighlight.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/BlockInputTutorial.h"
#include "game/tutorial/screen/TutorialPanel.h"

REGISTER(TutorialScreen);
REGISTER(BlockInputTutorial);

static constexpr float fadeSeconds = 0.3f;

bool BlockInputTutorial::IsHit(Vector2 pixel) { return !Spotlight::IsBright(pixel); }

void TutorialScreen::Take(const Object& speaker) {
    current = &speaker;
    inTutorial->SetValue(true);
}

void TutorialScreen::Leave(const Object& speaker) {
    if (!IsFreeFor(speaker)) return;
    current = nullptr;
    inTutorial->SetValue(false);
}

void TutorialScreen::Block(bool isOn) { blockInput->SetActive(isOn); }

void TutorialScreen::Highlight(const TutorialHighlight& shown) {
    shown.HighlightObject();
    Element& veil = *tutorialFadeImage->Get<Element>();
    tutorialFadeImage->SetColor({shown.Color.r, shown.Color.g, shown.Color.b, 1});
    Tween::KillAll(&veil);
    veil.SetAlpha(0);
    veil.GetObject().SetActive(true);
    ElementTween::Fade(veil, shown.Alpha, fadeSeconds, Clock::Real).SetEase(Ease::OutBack);
}

void TutorialScreen::Unhighlight(const TutorialHighlight& shown) {
    shown.UnhighlightObject();
    Element& veil = *tutorialFadeImage->Get<Element>();
    Tween::KillAll(&veil);
    ElementTween::Fade(veil, 0, fadeSeconds, Clock::Real).SetEase(Ease::OutBack).OnComplete(&veil.GetObject(), [&veil] { veil.GetObject().SetActive(false); });
}
