/*
 * Sets the ladder going on the scene's first frame, then has the manager check the cycle whenever
 * the interval falls due.
 */
#include "game/progression/ladder/PerseveranceController.h"
#include "engine/data/Registry.h"
#include "game/progression/ladder/PerseveranceManager.h"

REGISTER(PerseveranceController);

void PerseveranceController::OnFirstFrame() { perseveranceManager->Init(); }
void PerseveranceController::OnFrame() {
    if (check.IsDue()) perseveranceManager->CheckCycle();
}
