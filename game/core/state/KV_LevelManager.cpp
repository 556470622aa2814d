#include "game/core/state/KV_LevelManager.h"
#include "engine/data/Registry.h"
#include "engine/prefs/PreferenceFile.h"

REGISTER(KV_LevelManager);

void KV_LevelManager::Store(int index) { Preferences::Hidden().SetInt(currentLevelKey, index); }

void KV_LevelManager::Publish(int index) {
    indexSecured = index;
    currentLevelIndex->SetValue(index);
}

void KV_LevelManager::Initialize() {
    auto& stored = Preferences::Hidden();
    int first = settings->startWithTutorialLevel ? 0 : 1;
    int index = std::max(first, stored.GetInt(currentLevelKey, first));  // before it there are only empty ones
    Store(index);
    Publish(index);
}

void KV_LevelManager::LoadLevel(int index) {
    if (isLoading) return;
    Store(index);
    StartRoutine(Load(index));
}

void KV_LevelManager::UnloadLevel() {
    if (isLoading) return;
    Publish(Preferences::Hidden().GetInt(currentLevelKey));
    StartRoutine(Unload());
}

void KV_LevelManager::UnlockNextLevel() { Store(indexSecured + 1); }

void KV_LevelManager::SetLevelIndex(int index) {
    Publish(index);
    Store(index);
}

Routine KV_LevelManager::Load(int index) {
    isLoading = true;
    co_await Unload();
    isLoading = true;
    Publish(index);
    beforeLoadingLevelEvent->Raise();
    if (Ref<Template> level = settings->GetLevel(index)) currentLevel = &level->Instantiate();
    co_await NextFrame{};
    afterLoadingLevelEvent->Raise();
    float fade = fadeDuration.GetValue();
    RaiseIfSet(requestFadeInEvent, fade);
    co_await RealSeconds{fade};
    isLoading = false;
    onLevelStartEvent->Raise();
}

Routine KV_LevelManager::Unload() {
    isLoading = true;
    if (currentLevel) {
        onLevelEndEvent->Raise();
        float fade = fadeDuration.GetValue();
        RaiseIfSet(requestFadeOutEvent, fade);
        co_await RealSeconds{fade};
        beforeUnloadingLevelEvent->Raise();
        if (currentLevel) Destroy(*currentLevel);
        afterUnloadingLevelEvent->Raise();
    }
    isLoading = false;
}

void KV_LevelManager::OnDestroy() { Statics<PreferenceFile>().Commit(); }
