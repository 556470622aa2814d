#include "game/progression/LockLevel.h"

REGISTER(LockLevel);

void LockLevel::Init() {
    if (initialized || !Locked()) return;
    initialized = true;
    GetGate().Watch({this, &LockLevel::CheckLevel});
    CheckLevel();
}

void LockLevel::CheckLevel() {
    if (Locked() && GetGate().IsOpen()) Unlock();
}
