#include "game/progression/ForceUnlockQuest.h"
#include "engine/data/Registry.h"

REGISTER(ForceUnlockQuest);

void ForceUnlockQuest::OnInit() {
    CheckUnlock();
    if (!Unlocked()) GetGate().Watch({this, &ForceUnlockQuest::CheckUnlock});
}

void ForceUnlockQuest::CheckUnlock() {
    if (!Unlocked() && GetGate().IsOpen()) Unlock();
}
