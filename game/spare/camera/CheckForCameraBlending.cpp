/*
 * Compares the blending state with that of the last frame and raises a shared static event on a
 * change. A missing brain counts as not blending.
 */
#include "game/spare/camera/CheckForCameraBlending.h"
#include "engine/data/Registry.h"
#include "engine/view/camera/CameraBrain.h"

REGISTER(CheckForCameraBlending);

void CheckForCameraBlending::OnFrame() {
    auto* brain = Get<CameraBrain>();
    bool isBlending = brain && brain->IsBlending();
    if (std::exchange(wasBlendingLastFrame, isBlending) != isBlending)
        (isBlending ? OnCameraBlendStarted() : OnCameraBlendFinished()).Raise();
}
