#include "game/core/pools/ObjectPoolRelease.h"
#include "engine/data/Registry.h"

REGISTER(ObjectPoolRelease);

void ObjectPoolRelease::OnEnable() { StartRoutine(Release()); }

/// The routine ends if the object is returned earlier, so it can't deactivate the object while it is used again.
Routine ObjectPoolRelease::Release() {
    co_await RealSeconds{timeToRelease};
    GetObject().SetActive(false);
}
