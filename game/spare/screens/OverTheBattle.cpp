/*
 * Places elements of the screen by the state of the battle: one follows a world object every
 * frame, the other makes room for boosts when their number changes.
 */
#include "game/spare/screens/OverTheBattle.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "game/economy/boosts/BoostsManager.h"

REGISTER(UIScreenFromWorldTarget);
REGISTER(HUBMoveBoost);

void UIScreenFromWorldTarget::OnAfterFrame() {
    auto* camera = Camera::GetMain();
    if (!target || !camera) return;
    auto& element = *Get<Element>();
    // Moves the origin from the corner to the middle of the screen: at 1920 by 1080, the pixel
    // (1440, 540) becomes (480, 0), which is 240 units at 2 pixels per unit.
    Vector2 seen = Vector2(camera->ToScreen(target->GetPosition() + worldOffset)) - Screen::GetSize() / 2.f;
    element.SetAnchoredPosition(seen / element.GetPixelsPerUnit() + Vector2(screenOffset));
}

void HUBMoveBoost::OnFirstFrame() {
    for (auto* change : {&boostsManager->OnStartAnyBoost, &boostsManager->OnCompleteAnyBoost}) change->Register(this, &HUBMoveBoost::UpdatePosition);
}

void HUBMoveBoost::UpdatePosition() {
    auto& element = *Get<Element>();
    moveHubAnimation.Kill();
    // Worked out from the full count each time, so a missed event leaves no lasting error: three
    // boosts give -357 - 201 = -558.
    Vector2 place(element.GetAnchoredPosition().x, initalPositionY - sizeBoost * float(boostsManager->AmountActives()));
    moveHubAnimation = ElementTween::Slide(element, place, 0.3f, Clock::Real).SetEase(Ease::Linear);
}
