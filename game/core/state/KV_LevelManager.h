// Loads the player's level, which a LevelManager then runs. The old level fades out and is destroyed, the new one is made and
// fades in, and TheRun() has an event for each step. The saved number of the level goes up when a level is won; indexSecured,
// the number in memory, only changes when a level is loaded or unloaded.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/state/KV_LevelsSettings.h"

class KV_LevelManager : public Component {
public:
    std::string currentLevelKey = "kv_current_level";
    Usual<KV_LevelsSettings> settings{"Levels"};
    KV_SharedFloatReference fadeDuration = 0.3f;
    int requestLevel = 1;

    void Initialize();  // reads the saved number, or sets it for a new player
    void LoadLevel(int index);
    void LoadCurrentLevel() { LoadLevel(indexSecured); }
    void LoadNextLevel() { LoadLevel(indexSecured + 1); }
    void LoadPreviousLevel() { LoadLevel(indexSecured - 1); }
    void LoadRequestedLevel() { LoadLevel(requestLevel); }
    void UnloadLevel();
    void UnlockNextLevel();  // saves that the level was won: the next start of the game begins with the following one
    void SetLevelIndex(int index);
    void ChangeLevelSettings(const Ref<KV_LevelsSettings>& to) { settings = to; }

    bool IsLoading() const { return isLoading; }
    int LevelIndexSecured() const { return indexSecured; }

    FIELDS(KV_LevelManager, Component, currentLevelKey, settings, fadeDuration, requestLevel)
    OPERATIONS(KV_LevelManager, LoadLevel, LoadCurrentLevel, LoadNextLevel, LoadPreviousLevel, LoadRequestedLevel,
               UnloadLevel, UnlockNextLevel, SetLevelIndex)

protected:
    void OnDisable() override { isLoading = false; }  // disabling ends the routines that load
    void OnDestroy() override;
    int GetOrder() const override { return -90; }

private:
    Routine Load(int index);
    Routine Unload();
    void Store(int index);
    void MoveTo(int index);

    Ref<SceneObject> currentLevel;
    bool isLoading = false;
    int indexSecured = 0;
};
