/*
 * Clears the flag, starts every load and then looks once per frame until all assets are loaded,
 * when it sets the flag. The deadline only triggers one log entry and doesn't end the wait.
 */
#include "game/startup/steps/LoadStreamedAssetsAssets.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(LoadStreamedAssetsAssets);

bool LoadStreamedAssetsAssets::HasAll() const {
    return std::ranges::all_of(assets, [](auto& one) { return one && one->Loaded(); });
}

Routine LoadStreamedAssetsAssets::Load() {
    SetIfSet(boolVariableInstancer, false);
    for (auto& one : assets) {
        if (!one) {
            Log::Error("[LoadStreamedAssetsAssets] A required asset reference is missing.");
            // Ends the routine with the flag still false; entries after the missing one aren't
            // started.
            co_return;
        }
        one->LoadAsync();
    }
    double deadline = Time::SinceStart() + double(maxWaitTime);
    // The test comes before the wait, so an empty list passes without losing a frame.
    for (bool isTold = false; !HasAll(); co_await NextFrame{})
        if (!isTold && Time::SinceStart() >= deadline) {
            isTold = true;
            Log::Error("[LoadStreamedAssetsAssets] Still waiting after {}s. Gameplay will wait for all required assets.",
                       NumberText(double(maxWaitTime), "0.#"));
        }
    SetIfSet(boolVariableInstancer, true);
}
