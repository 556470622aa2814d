// A step of the start-up: loads what stands along the road of the level that the player will enter.
#pragma once
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Dictionary.h"

class KV_StreamedMultiPoolObject;
class LevelConfiguration;
class LevelPack;
enum class LevelEnvironment;

class KV_LoadingEnvironmentPreloader : public Component {
public:
    static constexpr std::string_view LEVEL_KEY = "kv_current_level";

    Usual<LevelPack> levelPack{"Road"};
    KV_SharedIntReference loopFromLevel = 1;  // the index in the pack, from 0 on, from which it repeats after its last level
    KV_Dictionary<LevelEnvironment, Ref<KV_StreamedMultiPoolObject>> environmentPools;
    Needed<DoneFlag> loadingFinished;
    float poolLoadTimeout = 30;  // real seconds

    const LevelConfiguration* GetLevelFromPack(int levelIndex) const;  // the index counts from 1; null if there are no levels

    FIELDS(KV_LoadingEnvironmentPreloader, Component, levelPack, loopFromLevel, environmentPools, loadingFinished, poolLoadTimeout)

protected:
    void OnFirstFrame() override { StartRoutine(Load()); }

private:
    Routine Load();
    Routine LoadPool(LevelEnvironment);
};
