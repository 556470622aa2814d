// Loads the player's level, which a LevelManager then runs: the old one fades out and goes, the new one comes and fades in,
// and each step is announced. The level's number is stored; the one in memory only moves when a level is loaded.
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

    void Initialize();  // reads the stored number, or begins a new player's
    void LoadLevel(int index);
    void LoadCurrentLevel() { LoadLevel(indexSecured); }
    void LoadNextLevel() { LoadLevel(indexSecured + 1); }
    void LoadPreviousLevel() { LoadLevel(indexSecured - 1); }
    void LoadRequestedLevel() { LoadLevel(requestLevel); }
    void UnloadLevel();
    void UnlockNextLevel();  // a won level: the next start begins with the one after it
    void SetLevelIndex(int index);
    void ChangeLevelSettings(const Ref<KV_LevelsSettings>& to) { settings = to; }

    bool IsLoading() const { return isLoading; }
    int LevelIndexSecured() const { return indexSecured; }

    FIELDS(KV_LevelManager, Component, currentLevelKey, settings, fadeDuration, requestLevel)
    OPERATIONS(KV_LevelManager, LoadLevel, LoadCurrentLevel, LoadNextLevel, LoadPreviousLevel, LoadRequestedLevel,
               UnloadLevel, UnlockNextLevel, SetLevelIndex)

protected:
    void OnDisable() override { isLoading = false; }  // its routines end here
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
