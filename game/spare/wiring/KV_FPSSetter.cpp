/*
 * Hands fps to the quality controller as a request; without a controller, it does nothing.
 */
#include "game/spare/wiring/KV_FPSSetter.h"
#include "engine/data/Registry.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(KV_FPSSetter);

void KV_FPSSetter::SetFPS() {
    if (auto quality = QualityRuntimeController::EnsureInitialized()) quality->SetRequestedFrameRate(fps);
}
