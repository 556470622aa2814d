#include "game/core/pools/ObjectPoolRelease.h"
#include "engine/data/Registry.h"

REGISTER(ObjectPoolRelease);

void ObjectPoolRelease::OnEnable() { StartRoutine(Release()); }

/// It ends when the object is given back earlier, and so never meets the next one who uses it.
Routine ObjectPoolRelease::Release() {
    co_await RealSeconds{timeToRelease};
    GetObject().SetActive(false);
}
