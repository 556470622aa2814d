/*
 * Adds two sine waves to the camera's resting place after each frame, with strength and pace taken
 * from one of two effects.
 */
#include "game/sidegames/train/TD_CameraController.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/sidegames/train/Train.h"

REGISTER(TD_CameraController);

void TD_CameraController::OnFirstFrame() { home = GetObject().GetLocalPosition(); }

/// Changes the amplitude gradually, so that the camera never jerks.
void TD_CameraController::OnAfterFrame() {
    float seconds = Time::UnscaledDelta();
    const CameraEffect& effect = train->IsShooting() ? effectShooting : effectGamePlaying;
    float wanted = run->IsPlaying() ? effect.AmplitudeGain : 0;
    // Covers a share of the remaining gap, about 7% at 60 frames a second. The limit of 1 prevents
    // overshooting in frames longer than a quarter of a second.
    amplitude += (wanted - amplitude) * std::min(1.f, seconds * 4);
    // Summing the phase keeps the movement continuous when the frequency changes.
    swing += seconds * effect.FrequencyGain * 2 * glm::pi<float>();
    GetObject().SetLocalPosition(home + Vector3(std::sin(swing * 0.5f), std::sin(swing) * 0.6f, 0) * amplitude);
}
