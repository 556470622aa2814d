// Shows the place that a level plays in, and lays its stretches of road one behind the other.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/surroundings/Landscape.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/level/LevelShared.h"

class KV_SoundSet;

/// How a place looks and sounds.
class EnvironmentPropsData : public ConfigAsset {
public:
    Ref<::Landscape> Landscape;  // sky, light and ground
    OrderedMap<int, Ref<::Landscape>> Later;  // replace it from these levels on: see LatestOf()
    Usual<KV_Pooler> Props{"RoadPool"};  // stretches of road with what stands beside it
    Ref<KV_SoundSet> Music;
    FIELDS(EnvironmentPropsData, ConfigAsset, Landscape, Later, Props, Music)
};

class EnvironmentManager : public Component {
public:
    OrderedMap<LevelEnvironment, Ref<EnvironmentPropsData>> environmentProps;  // a place that is missing here looks like the first one

    LevelEnvironment CurrentLevelEnvironment() const { return currentLevelEnvironment; }
    void InitEnvironment(LevelEnvironment);
    void PreloadEnvironment(LevelEnvironment);
    void ResetEnvironment(LevelEnvironment);
    void ClearProps();
    void SpawnRandomProp(LevelEnvironment, Vector3 position);
    const EnvironmentPropsData* GetPropsData(LevelEnvironment) const;

    FIELDS(EnvironmentManager, Component, environmentProps)

protected:
    void OnFirstFrame() override;

private:
    void OnLoadRequest(LevelEnvironment);

    LevelEnvironment currentLevelEnvironment = LevelEnvironment::Woods;
    std::vector<Ref<SceneObject>> spawnedProps;
};
