/*
 * Reports to the pooler that its copy was deactivated or destroyed, unless the pool itself is
 * destroying it.
 */
#include "game/core/pools/KV_Pooled.h"
#include "engine/data/Registry.h"
#include "game/core/pools/KV_Pooler.h"

REGISTER(KV_Pooled);

void KV_Pooled::OnDisable() {
    if (Pooler && !IsBeingDestroyedByPool && !GetObject().IsGone()) Pooler->Recycle(*this);
}
void KV_Pooled::OnDestroy() {
    if (Pooler && !IsBeingDestroyedByPool) Pooler->Remove(&GetObject());
}
