/*
 * Holds one streamed template for all callers: the first LoadAsync() loads it, and calls during
 * that load wait until isLoading is false. loadNumber ties a running load to its result, since
 * Unload() can come in between.
 */
#include "game/startup/scenes/LoadAssetTemplate.h"
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"
#include "game/core/pools/StreamedTemplate.h"

REGISTER(LoadAssetTemplate);

void LoadAssetTemplate::OnEnable() {
    loaded = nullptr;
    isLoading = false;
    OnLoad.Reset();
}

Task<bool> LoadAssetTemplate::LoadAsync() {
    if (loaded) co_return true;
    if (isLoading) {
        while (isLoading) co_await NextFrame{};
        co_return Loaded();
    }
    if (!assetReference.IsValid()) {
        Log::Error("[StreamedAssets] Invalid AssetReference or RuntimeKey.");
        co_return false;
    }
    isLoading = true;
    int number = ++loadNumber;
    Ref<::Template> answer = co_await LoadWithRetries(assetReference, [key = assetReference.GetKey()](int attempt, int of, const std::string& why) {
        if (why.empty()) Log::Warning("[StreamedAssets] Load failed ({}/{}) for key: {}", attempt, of, key);
        else Log::Warning("[StreamedAssets] Exception while loading ({}/{}): {}", attempt, of, why);
    });
    // If load 1 runs, Unload() makes the number 2 and a new load makes it 3; load 1 must then
    // leave loaded and isLoading to load 3.
    if (number != loadNumber) co_return Loaded();
    loaded = answer;
    isLoading = false;
    if (loaded) OnLoad.Raise(this);
    else Log::Error("[StreamedAssets] Failed to load asset after 5 attempts: {}", assetReference.GetKey());
    co_return Loaded();
}

void LoadAssetTemplate::Unload() {
    ++loadNumber;
    loaded = nullptr;
    isLoading = false;
}
