#include "game/startup/scenes/LoadAssetTemplate.h"
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"

REGISTER(LoadAssetTemplate);

static constexpr int maxAttempts = 5;
static constexpr double retryDelaySeconds = 1.5;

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
    for (int attempt = 1; attempt <= maxAttempts; ++attempt) {
        auto load = Streaming::Load(assetReference);
        co_await load.GetEnd();
        if (number != loadNumber) co_return Loaded();
        if (load.HasSucceeded()) {
            loaded = load.GetResult();
            isLoading = false;
            OnLoad.Raise(this);
            co_return true;
        }
        Log::Warning("[StreamedAssets] Load failed ({}/{}) for key: {}", attempt, maxAttempts, assetReference.GetKey());
        co_await RealSeconds{retryDelaySeconds};
        if (number != loadNumber) co_return Loaded();
    }
    isLoading = false;
    Log::Error("[StreamedAssets] Failed to load asset after {} attempts: {}", maxAttempts, assetReference.GetKey());
    co_return false;
}

void LoadAssetTemplate::Unload() {
    ++loadNumber;
    loaded = nullptr;
    isLoading = false;
}
