// Somebody wants a currency to fall somewhere. The drop carries the value, and earns it when it is collected.
#pragma once
#include "engine/shared/SharedEvent.h"

class KV_Drop;
class KV_PoolObject;

struct KV_DropSpawnData {
    Ref<KV_PoolObject> dropPool;
    Vector3 position{0};
    double value = 0;
    FIELDS(KV_DropSpawnData, NoBase, dropPool, position, value)
};

using KV_DropSpawnDataEvent = SharedEvent<KV_DropSpawnData>;
using KV_DropEvent = SharedEvent<Ref<KV_Drop>>;
