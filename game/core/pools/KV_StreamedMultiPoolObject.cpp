/*
 * Loads the templates of a multi-pool one after another, then lets the base class build its pools
 * from them. isInitializing works as a lock: a second Init and an unload both wait frame by frame
 * until the running load has ended. Pools that exist count as loaded, so a repeated Init only
 * reports. Unloading empties the pools and drops the templates, after which Init can start afresh.
 */
#include "game/core/pools/KV_StreamedMultiPoolObject.h"
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"
#include "game/core/pools/StreamedTemplate.h"

REGISTER(KV_StreamedMultiPoolObject);

void KV_StreamedMultiPoolObject::OnEnable() {
    // A flag left true would make each later Init or unload wait forever.
    isInitializing = false;
    for (auto& one : templates) one.objectTemplate = nullptr;
}

bool KV_StreamedMultiPoolObject::HasAll() const {
    return std::ranges::all_of(templates, [](auto& one) { return bool(one.objectTemplate); });
}

Task<> KV_StreamedMultiPoolObject::Init(std::function<void(bool)> ready) {
    co_await InitAsync();
    if (ready) ready(HasAll());
}

Task<> KV_StreamedMultiPoolObject::InitAsync() {
    while (isInitializing) co_await NextFrame{};
    // A caller that waited for another one's load finds the pools made and leaves here.
    if (!pools.empty()) co_return;
    isInitializing = true;
    // A template that fails doesn't stop the others. Its entry stays null, and HasAll() then gives
    // false.
    for (std::size_t i = 0; i < templates.size(); ++i) co_await Load(i);
    isInitializing = false;
    KV_MultiPoolObject::Init();
}

static void TellMultiPoolFailure(int attempt, int of, const std::string& why) {
    Log::Warning("[StreamedAssets] Streamed MultiPool Template failed ({}/{}). Retrying...", attempt, of);
    if (!why.empty()) Log::Error("[StreamedAssets] Exception (Streamed MultiPool Template): {}", why);
}

Task<> KV_StreamedMultiPoolObject::Load(std::size_t entry) {
    auto reference = templates[entry].templateReference;
    Ref<Template> loaded = co_await LoadWithRetries(reference, TellMultiPoolFailure);
    if (!loaded && useLocalFallback) {
        loaded = FindLocalFallback(reference);
        if (loaded) Log::Warning("[MultiPool] Using fallback template from Resources: {}", loaded->name);
    }
    if (!loaded) Log::Error("[MultiPool] Failed to load template for: {}", reference.GetKey());
    // The entry is looked up again by its index, since the list isn't held fixed during the wait.
    // Null is stored too if nothing was found.
    templates[entry].objectTemplate = loaded;
}

Task<> KV_StreamedMultiPoolObject::UnloadPoolAsync(bool clearDependencyCache) {
    while (isInitializing) co_await NextFrame{};
    // The pools go first, while the templates they were made from are still set.
    Clear();
    pools.clear();
    for (auto& one : templates) {
        one.objectTemplate = nullptr;
        if (clearDependencyCache) Streaming::ForgetDownload(one.templateReference.GetKey());
    }
}

Task<> KV_StreamedMultiPoolObject::ResetPool(bool fullUnload, std::function<void()> ready) {
    co_await UnloadPoolAsync(fullUnload);
    if (ready) ready();
}

Task<> KV_StreamedMultiPoolObject::ResetAndInit(bool fullUnload, std::function<void(bool)> ready) {
    co_await UnloadPoolAsync(fullUnload);
    co_await Init(std::move(ready));
}
