// Marks an object as the copy of a pool. Deactivating the object returns it to the pool; destroying it removes it from there.
#pragma once
#include "engine/object/Component.h"
#include "game/core/pools/KV_DynamicPool.h"

class KV_Pooler;
class Template;

class KV_Pooled : public Component {
public:
    bool IsBeingDestroyedByPool = false;
    Ref<KV_Pooler> Pooler;
    Ref<::Template> Template;  // the template that it is a copy of

    int poolPlace = -1;

    FIELDS(KV_Pooled, Component)

protected:
    void OnDisable() override;
    void OnDestroy() override;
};
