/*
 * Punches the object's animation whenever more than popEverySeconds of real time has passed, also
 * in a pause.
 */
#include "game/spare/parts/PopEverySeconds.h"
#include "engine/data/Registry.h"

REGISTER(PopEverySeconds);

void PopEverySeconds::OnCreate() {
    // Added if absent, so OnFrame() needs no check.
    animations = &GetObject().GetOrAdd<KV_UtilityAnimations>();
    animations->duration = duration;
    animations->punchIntensity = intensity;
}

void PopEverySeconds::OnFrame() {
    seconds += Time::UnscaledDelta();
    if (seconds <= popEverySeconds) return;
    seconds = 0;
    animations->Punch();
}
