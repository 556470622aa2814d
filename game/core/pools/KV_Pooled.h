// On every copy that a pool made. Deactivating the copy gives it back, destroying it removes it from its pool.
#pragma once
#include "engine/object/Component.h"
#include "game/core/pools/KV_DynamicPool.h"

class KV_Pooler;
class Template;

class KV_Pooled : public Component {
public:
    bool IsBeingDestroyedByPool = false;
    Ref<KV_Pooler> Pooler;
    Ref<::Template> Template;  // that it was copied from

    int poolPlace = -1;

    FIELDS(KV_Pooled, Component)

protected:
    void OnDisable() override;
    void OnDestroy() override;
};
