/*
 * Slides an element to a height given by the number of active boosts, each time one starts or
 * completes.
 */
#include "game/spare/screens/HUBMoveBoost.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/economy/boosts/BoostsManager.h"

REGISTER(HUBMoveBoost);

void HUBMoveBoost::OnFirstFrame() {
    boostsManager->OnStartAnyBoost.Register(this, &HUBMoveBoost::UpdatePosion);
    boostsManager->OnCompleteAnyBoost.Register(this, &HUBMoveBoost::UpdatePosion);
}

void HUBMoveBoost::UpdatePosion() {
    moveHubAnimation.Kill();
    // Counted from initalPositionY, not from the present place, so repeated calls don't add up:
    // two boosts give -357 - 134 = -491.
    Vector2 to(rect->GetAnchoredPosition().x, initalPositionY - sizeBoost * float(boostsManager->AmountActives()));
    moveHubAnimation = ElementTween::Slide(*rect, to, 0.3f, Clock::Real);
}
