/*
 * Sets the targets by the saved count, and listens to the trigger while that count is too low.
 * Reaching the required number ends the listening and disables the component.
 */
#include "game/spare/parts/KV_ActiveAfter.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/shared/SharedEvent.h"

REGISTER(KV_ActiveAfter);

void KV_ActiveAfter::OnFirstFrame() {
    count = Preferences::Hidden().GetInt(key);
    bool isReached = count >= required;
    ShowTargets(isReached);
    if (isReached) SetEnabled(false);
    else if (trigger) trigger->RegisterPlain({this, &KV_ActiveAfter::Count});
}
void KV_ActiveAfter::OnDestroy() {
    if (trigger) trigger->UnregisterPlain({this, &KV_ActiveAfter::Count});
}

void KV_ActiveAfter::Count() {
    // Stored at each event, so the next run continues from here: with 2 saved and 3 required, one
    // more is enough.
    Preferences::Hidden().SetInt(key, ++count);
    if (count < required) return;
    trigger->UnregisterPlain({this, &KV_ActiveAfter::Count});
    ShowTargets(true);
    SetEnabled(false);
}
void KV_ActiveAfter::ShowTargets(bool areActive) {
    for (auto& target : targetObjects)
        if (target) target->SetActive(areActive);
}
