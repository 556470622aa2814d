/*
 * Leaves the set-up to EnsureInitialized(), called in the component's first frame.
 */
#include "game/startup/intro/InitialSettings.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(InitialSettings);

void InitialSettings::OnFirstFrame() { QualityRuntimeController::EnsureInitialized(); }
