#include "game/level/enemies/kinds/EnemyData.h"
#include "engine/data/Registry.h"
#include "engine/ui/Sprite.h"
#include "game/core/pools/KV_StreamedPoolObject.h"

REGISTER(EnemyData);

Ref<EnemyData> EnemyData::Find(EnemyClass kind) {
    auto all = Statics<Content>().All<EnemyData>();
    auto found = std::ranges::find(all, kind, &EnemyData::Kind);
    return found == all.end() ? nullptr : *found;
}
