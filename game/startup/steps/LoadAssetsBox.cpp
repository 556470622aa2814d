#include "game/startup/steps/LoadAssetsBox.h"
#include "engine/data/Streaming.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "game/core/registry/AssetsBox.h"

REGISTER(LoadAssetsBox);

static void TakeAssetsBox(const StreamedLoad<Ref<Template>>& load) {
    if (!load.HasSucceeded()) return Log::Error("[LoadAssetsBox] Failed to load AssetsBox. Status: {}", load.GetError());
    if (auto* box = load.GetResult()->Instantiate().Get<AssetsBox>()) box->Initialize();
    else Log::Error("[LoadAssetsBox] Loaded template does not contain AssetsBox component.");
}

/// If loading fails or takes too long, the start-up continues: AssetsBox::i() creates a registry of its own when it is first needed.
Routine LoadAssetsBox::Load() {
    auto load = Streaming::Load(assetsBox);
    double deadline = Time::SinceStart() + double(maxWaitTime);
    while (!load.IsDone() && Time::SinceStart() < deadline) co_await NextFrame{};
    if (load.IsDone()) TakeAssetsBox(load);
    else Log::Error("[LoadAssetsBox] Timed out loading AssetsBox after {}s. Continuing loading flow.", NumberText(double(maxWaitTime), "0.#"));
    SetIfSet(boolVariableInstancer, true);
}
