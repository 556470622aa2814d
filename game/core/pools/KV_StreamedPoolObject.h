// A pool whose template is loaded on request, such as an enemy's. It gives nothing before Init() has ended.
#pragma once
#include "engine/data/StreamedRef.h"
#include "game/core/pools/KV_PoolObject.h"

class KV_StreamedPoolObject : public KV_PoolObject {
public:
    StreamedRef<Template> templateReference;
    bool useLocalFallback = true;

    /// Loads the template, then always calls "ready", with whether the pool can give copies.
    Task<> Init(std::function<void(bool)> ready = {});

    FIELDS(KV_StreamedPoolObject, KV_PoolObject, templateReference, useLocalFallback)
    OPERATIONS(KV_StreamedPoolObject, RecycleAll, Clear)
    void FindMistakes(Mistakes& mistakes) const { if (!templateReference.IsValid()) mistakes.Add("templateReference", "it has nothing to give"); }

protected:
    void OnEnable() override;

private:
    Task<> Load();
    bool isLoading = false;
};
