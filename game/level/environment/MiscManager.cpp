#include "game/level/environment/MiscManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/PoolManager.h"
#include "game/level/BattleBoard.h"

REGISTER(LevelMiscData);
REGISTER(MiscManager);

void MiscManager::OnCreate() {
    content = &TheWorld().Create("Miscs", &GetObject());
    TheRun().afterLoadingLevel->Register(this, &MiscManager::Decorate);
}

void MiscManager::Decorate() {
    auto* own = !TheBattle().challengeMode->GetValue() ? decorations.Find(TheRun().Level()) : nullptr;
    if (own) SpawnMisc(*own);
}

void MiscManager::SpawnMisc(const Ref<LevelMiscData>& data) {
    if (!data || !data->Template) return;
    if (!PoolManager::Warmed(data->Template)) PoolManager::WarmPool(data->Template, 1);
    After(this, data->TimeToSpawn, Clock::Real, [this, data] { SpawnMisc(data->Template, data->SpawnPosition); });
}

void MiscManager::SpawnMisc(const Ref<Template>& decoration, Vector3 position) {
    if (SceneObject* object = PoolManager::SpawnObject(decoration, position)) object->SetParent(content.Get());
}
