/*
 * Answers the interface's two fade requests by tweening its own element to 1 or 0.
 */
#include "game/startup/loading/ScreenFader.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(ScreenFader);

void ScreenFader::OnCreate() {
    TheInterface().requestFadeOut->Register(this, &ScreenFader::FadeOut);
    TheInterface().requestFadeIn->Register(this, &ScreenFader::FadeIn);
}

void ScreenFader::Fade(float darkness, float seconds) {
    Element& sheet = *Get<Element>();
    // A fade that is still running would otherwise pull the sheet towards its old goal.
    Tween::KillAll(&sheet);
    ElementTween::Fade(sheet, darkness, seconds, Clock::Real).SetEase(Ease::Linear);
}
