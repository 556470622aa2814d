#include "game/level/environment/EnvironmentManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/KV_StreamedMultiPoolObject.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/level/BattleBoard.h"

REGISTER(EnvironmentPropsData);
REGISTER(EnvironmentManager);

const EnvironmentPropsData* EnvironmentManager::GetPropsData(LevelEnvironment environment) const {
    if (auto* found = environmentProps.Find(environment)) return found->Get();
    return environmentProps.entries.empty() ? nullptr : environmentProps.entries[0].second.Get();
}

void EnvironmentManager::InitEnvironment(LevelEnvironment environment) {
    PreloadEnvironment(environment);
    currentLevelEnvironment = environment;
    auto* look = GetPropsData(environment);
    if (!look) return;
    auto* later = LatestOf(look->Later, TheRun().Level());
    Surroundings::Show(later ? *later : look->Landscape);
}

void EnvironmentManager::PreloadEnvironment(LevelEnvironment environment) {
    auto* look = GetPropsData(environment);
    KV_Pooler* props = look ? look->Props.Get() : nullptr;
    if (auto* pool = dynamic_cast<KV_PoolObject*>(props)) pool->Init();
    else if (auto* streamed = dynamic_cast<KV_StreamedMultiPoolObject*>(props)) streamed->Init();  // begun by the loading screen
}

void EnvironmentManager::ResetEnvironment(LevelEnvironment environment) {
    ClearProps();
    if (auto* look = GetPropsData(environment); look && look->Props) look->Props->Clear();
}

void EnvironmentManager::ClearProps() {
    for (auto& prop : std::exchange(spawnedProps, {}))
        if (prop) prop->SetActive(false);
}

void EnvironmentManager::SpawnRandomProp(LevelEnvironment environment, Vector3 position) {
    auto* look = GetPropsData(environment);
    if (SceneObject* prop = look && look->Props ? look->Props->Get(position) : nullptr) spawnedProps.emplace_back(prop);
}

void EnvironmentManager::OnFirstFrame() {
    TheBattle().loadLevelEnvironment->Register(this, &EnvironmentManager::OnLoadRequest);
}
void EnvironmentManager::OnLoadRequest(LevelEnvironment environment) {
    auto* look = GetPropsData(environment);
    auto tell = [self = Ref<EnvironmentManager>(this)] { if (self) TheBattle().onPreLoadLevelEnvironment->Raise(); };
    if (auto* streamed = dynamic_cast<KV_StreamedMultiPoolObject*>(look ? look->Props.Get() : nullptr)) {
        streamed->Init([tell](bool) { tell(); });  // also if some piece of it can't be had
        return;
    }
    if (look && look->Props) PreloadEnvironment(environment);
    else Log::Warning("[EnvironmentManager] No Props pool configured for environment: {}", EnumName(environment));
    tell();
}
