/*
 * Settles random speed and axis once, on the first frame, then turns the object by speed times
 * elapsed time.
 */
#include "game/core/parts/KV_AutoRotator.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include <numbers>

REGISTER(KV_AutoRotator);

void KV_AutoRotator::OnFirstFrame() {
    // A maximum below the minimum counts as equal to it.
    if (randomSpeed) angularSpeed = Random::Range(angularSpeedMin, std::max(angularSpeedMin, angularSpeedMax));
    if (!randomAxis) return;
    float height = Random::Range(-1.f, 1.f), angle = Random::Range(0.f, 2 * std::numbers::pi_v<float>);
    // Also keeps the axis at length 1: height 0.6 gives width 0.8.
    float width = std::sqrt(1 - height * height);  // makes all directions equally likely
    axis = {width * std::cos(angle), height, width * std::sin(angle)};
}

void KV_AutoRotator::OnFrame() {
    float degrees = angularSpeed * (unscaledTime ? Time::UnscaledDelta() : Time::Delta());
    GetObject().SetLocalTurn(glm::normalize(GetObject().GetLocalTurn() * TurnFromDegrees(axis * degrees)));  // else rounding shrinks it
}
