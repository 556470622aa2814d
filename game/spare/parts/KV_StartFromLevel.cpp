/*
 * Compares the levels on enabling and at each event while enabled, then switches the targets on or
 * off.
 */
#include "game/spare/parts/KV_StartFromLevel.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"

REGISTER(KV_StartFromLevel);

void KV_StartFromLevel::OnEnable() {
    // Checked at once, since events raised while this was disabled went unheard.
    Check();
    if (levelLoadedEvent) levelLoadedEvent->RegisterPlain({this, &KV_StartFromLevel::Check});
}
void KV_StartFromLevel::OnDisable() {
    if (levelLoadedEvent) levelLoadedEvent->UnregisterPlain({this, &KV_StartFromLevel::Check});
}
void KV_StartFromLevel::Check() {
    bool isReached = currentLevel->GetValue() >= startLevel.GetValue();
    for (auto& target : targetObjects)
        if (target) target->SetActive(isReached);
}
