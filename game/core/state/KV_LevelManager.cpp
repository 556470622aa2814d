/*
 * Swaps levels in a routine and keeps two numbers for them, the saved one and indexSecured. Load()
 * first runs Unload() to its end, then creates the new level, fades it in and raises onLevelStart,
 * on which KV_GameManager goes idle. While isLoading is set, calls of LoadLevel() and
 * UnloadLevel() are dropped, not queued.
 */
#include "game/core/state/KV_LevelManager.h"
#include "engine/data/Registry.h"
#include "engine/prefs/PreferenceFile.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(KV_LevelManager);

void KV_LevelManager::Store(int index) { Preferences::Hidden().SetInt(currentLevelKey, index); }

void KV_LevelManager::MoveTo(int index) {
    indexSecured = index;
    TheRun().currentLevel->SetValue(index);
}

void KV_LevelManager::Initialize() {
    auto& stored = Preferences::Hidden();
    int first = settings->startWithTutorialLevel ? 0 : 1;
    int index = std::max(first, stored.GetInt(currentLevelKey, first));  // there are no levels before the first
    Store(index);
    MoveTo(index);
}

void KV_LevelManager::LoadLevel(int index) {
    if (isLoading) return;
    Store(index);
    StartRoutine(Load(index));
}

void KV_LevelManager::UnloadLevel() {
    if (isLoading) return;
    // Takes up the saved number, so that after a win the next start begins with the following
    // level.
    MoveTo(Preferences::Hidden().GetInt(currentLevelKey));
    StartRoutine(Unload());
}

// Counts from the number in memory, so winning level 4 twice still saves 5.
void KV_LevelManager::UnlockNextLevel() { Store(indexSecured + 1); }

void KV_LevelManager::SetLevelIndex(int index) {
    MoveTo(index);
    Store(index);
}

Routine KV_LevelManager::Load(int index) {
    isLoading = true;
    co_await Unload();
    // Unload() has cleared the flag at its end, but the load goes on.
    isLoading = true;
    MoveTo(index);
    TheRun().beforeLoadingLevel->Raise();
    if (Ref<Template> level = settings->GetLevel(index)) currentLevel = &level->Instantiate();
    co_await NextFrame{};
    TheRun().afterLoadingLevel->Raise();
    float fade = fadeDuration.GetValue();
    TheInterface().requestFadeIn->Raise(fade);
    co_await RealSeconds{fade};
    // Cleared before the event, so that a listener can already ask for another level.
    isLoading = false;
    TheRun().onLevelStart->Raise();
}

Routine KV_LevelManager::Unload() {
    isLoading = true;
    // Without a level, as at the first start, there is no fade and no event.
    if (currentLevel) {
        TheRun().onLevelEnd->Raise();
        float fade = fadeDuration.GetValue();
        TheInterface().requestFadeOut->Raise(fade);
        co_await RealSeconds{fade};
        TheRun().beforeUnloadingLevel->Raise();
        if (currentLevel) Destroy(*currentLevel);
        TheRun().afterUnloadingLevel->Raise();
    }
    isLoading = false;
}

void KV_LevelManager::OnDestroy() { Statics<PreferenceFile>().Commit(); }
