/*
 * Loads one template on request and then lets the base class build the pool from it. Init() waits
 * while another call is loading, loads if there is still no template, and reports whether there is
 * one.
 */
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "engine/system/Log.h"
#include "game/core/pools/StreamedTemplate.h"

REGISTER(KV_StreamedPoolObject);

void KV_StreamedPoolObject::OnEnable() {
    objectTemplate = nullptr;
    isLoading = false;
}

Task<> KV_StreamedPoolObject::Init(std::function<void(bool)> ready) {
    while (isLoading) co_await NextFrame{};  // an earlier call is already loading it
    // After a failed load, a caller that waited for it gets here with no template and starts a new
    // load of its own.
    if (!objectTemplate) co_await Load();
    if (ready) ready(bool(objectTemplate));
}

static void TellPoolFailure(int attempt, int of, const std::string& why) {
    Log::Warning("[StreamedAssets] Pool Template load failed (attempt {}/{}). Retrying...", attempt, of);
    if (!why.empty()) Log::Error("[StreamedAssets] Exception (Pool Template): {}", why);
}

Task<> KV_StreamedPoolObject::Load() {
    isLoading = true;
    Ref<Template> loaded = co_await LoadWithRetries(templateReference, TellPoolFailure);
    // From here to the end nothing waits, so a waiting Init() can't see the flag cleared before
    // the template, or its absence, is settled.
    isLoading = false;
    if (!loaded) Log::Error("[StreamedAssets] Failed to load Pool Template after 5 attempts: {}", templateReference.GetKey());
    if (!loaded && useLocalFallback) {
        loaded = FindLocalFallback(templateReference);
        if (loaded) Log::Warning("[Pool] Using local fallback template from Resources: {}", loaded->name);
        else Log::Error("[Pool] Could not load fallback template from Resources: Pools/{}", templateReference.GetKey());
    }
    if (!loaded) {
        Log::Error("[Pool] Failed to initialize StreamedPoolObject: {} — template is null.", name);
        co_return;
    }
    objectTemplate = loaded;
    // This needs the template set above. If none was found, the early return leaves the pool
    // unbuilt.
    KV_PoolObject::Init();
}
