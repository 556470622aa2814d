/*
 * Init is its own handler, and does nothing once unlocked.
 */
#include "game/progression/LockLevel.h"

REGISTER(LockLevel);

void LockLevel::Init() {
    if (Locked() && GetGate().Await({this, &LockLevel::Init})) Unlock();
}
