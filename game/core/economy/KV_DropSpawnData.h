// Asks a KV_DropCollector to let a drop fall at a position. The drop carries the value, which is earned when it is collected.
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
