#include "game/spare/parts/TransfomInspectorAdapter.h"
#include "engine/data/Registry.h"

REGISTER(TransfomInspectorAdapter);

void TransfomInspectorAdapter::OnFirstFrame() {
    if (!target) target = &GetObject();
    startPosition = target->GetPosition();
}
