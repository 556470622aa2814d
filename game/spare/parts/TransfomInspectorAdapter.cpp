/*
 * Remembers where an object stands in its first frame, and moves a button to the place of another
 * object.
 */
#include "game/spare/parts/TransfomInspectorAdapter.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(TransfomInspectorAdapter);
REGISTER(KV_Action_SetButtonPosition);

void TransfomInspectorAdapter::OnFirstFrame() {
    // The operations in the header use target without a check, so it has to be filled before they
    // run.
    if (!target) target = &GetObject();
    startPosition = target->GetPosition();
}

void KV_Action_SetButtonPosition::Do() {
    auto place = referencePos->GetValue(), button = buttonGO->GetValue();
    if (!place || !button) return Log::Info("OW_BUTTON: Fail on Set POSITION");
    Vector3 to = place->GetPosition();
    button->SetPosition(to);
    Log::Info("OW_BUTTON: Set position ({:.2f}, {:.2f}, {:.2f})", to.x, to.y, to.z);
}
