#include "game/level/environment/KV_LoadingEnvironmentPreloader.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "engine/text/NumberText.h"
#include "game/core/pools/KV_StreamedMultiPoolObject.h"
#include "game/level/run/LevelConfiguration.h"

REGISTER(KV_LoadingEnvironmentPreloader);

const LevelConfiguration* KV_LoadingEnvironmentPreloader::GetLevelFromPack(int levelIndex) const {
    return levelPack ? levelPack->GetLevel(std::max(levelIndex, 1), loopFromLevel.GetValue()).Get() : nullptr;
}

Routine KV_LoadingEnvironmentPreloader::Load() {
    loadingFinished->SetValue(false);
    auto* level = GetLevelFromPack(Preferences::Hidden().GetInt(LEVEL_KEY, 1));
    if (level) co_await LoadPool(level->Environment);
    else Log::Error("[LoadingEnvironmentPreloader] LevelConfiguration not found. Finishing loading to avoid blocking.");
    loadingFinished->SetValue(true);
}

Routine KV_LoadingEnvironmentPreloader::LoadPool(LevelEnvironment environment) {
    auto pool = environmentPools.Get(environment);
    if (!pool) {
        Log::Error("[LoadingEnvironmentPreloader] No pool mapped for environment: {}. Finishing loading to avoid blocking.", EnumName(environment));
        co_return;
    }
    auto isDone = std::make_shared<bool>(false);
    pool->Init([isDone](bool) { *isDone = true; });
    double deadline = Time::SinceStart() + double(poolLoadTimeout);
    while (!*isDone && Time::SinceStart() < deadline) co_await NextFrame{};
    if (!*isDone)
        Log::Error("[LoadingEnvironmentPreloader] Timed out after {}s waiting for environment pool: {}. Finishing loading to avoid blocking.",
                   NumberText(double(poolLoadTimeout), "0.#"), EnumName(environment));
}
