/*
 * Keeps one manager alive across scenes, which passes the beginning, the frames and the end of
 * play on to its assets.
 */
#include "game/spare/wiring/KV_ConfigAssetManager.h"
#include "engine/object/World.h"

REGISTER(KV_ConfigAsset);
REGISTER(KV_ConfigAssetManager);

struct PlayingAssets {
    Ref<KV_ConfigAssetManager> manager;
};

void KV_ConfigAssetManager::OnCreate() {
    Ref<KV_ConfigAssetManager>& manager = Statics<PlayingAssets>().manager;
    // isTheOne stays false here, so the end of this duplicate doesn't tell the assets that play is
    // over.
    if (manager) return Destroy(GetObject());
    manager = this;
    isTheOne = true;
    TheWorld().Keep(GetObject());
    if (initializationTime == Mode::Awake) Initialize();
}

void KV_ConfigAssetManager::OnFirstFrame() {
    if (isTheOne && initializationTime == Mode::Start) Initialize();
}

void KV_ConfigAssetManager::Initialize() {
    for (auto& asset : objects) if (asset) asset->OnEnablePlay();
    // Without an asset to update, the component turns itself off. Setting linkToUpdate afterwards
    // doesn't turn it on again.
    SetEnabled(std::ranges::any_of(objects, [](auto& asset) { return asset && asset->linkToUpdate; }));
}

void KV_ConfigAssetManager::OnFrame() {
    for (auto& asset : objects) if (asset && asset->linkToUpdate) asset->OnUpdate(Time::UnscaledDelta());
}

void KV_ConfigAssetManager::OnDestroy() {
    if (!isTheOne) return;
    for (auto& asset : objects) if (asset) asset->OnDisablePlay();
}
