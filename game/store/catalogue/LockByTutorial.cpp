/*
 * Opens the lock once the gate lets the tutorial through; Init hands itself to the gate as the
 * callback, so it may run repeatedly.
 */
#include "game/store/catalogue/LockByTutorial.h"
#include "game/progression/Gate.h"

REGISTER(LockByTutorial);

void LockByTutorial::Init() {
    if (Locked() && Gate{.tutorial = Tutorial}.Await({this, &LockByTutorial::Init})) Unlock();
}
