/*
 * Switches multi-touch off and makes sure that a QualityRuntimeController exists when the manager
 * is created.
 */
#include "game/startup/quality/QualityGameManager.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(QualityGameManager);

void QualityGameManager::OnCreate() {
    Input::SetMultiTouch(false);
    QualityRuntimeController::EnsureInitialized();
}
