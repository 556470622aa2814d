// Places decorations that only a single level has, each a while after the level was loaded.
#pragma once
#include "engine/data/Template.h"

class LevelMiscData : public ConfigAsset {
public:
    Ref<::Template> Template;
    Vector3 SpawnPosition{0};
    float TimeToSpawn = 0;  // seconds of true time
    FIELDS(LevelMiscData, ConfigAsset, Template, SpawnPosition, TimeToSpawn)
};

class MiscManager : public Component {
public:
    OrderedMap<int, Ref<LevelMiscData>> decorations;  // by the number of the level

    void SpawnMisc(const Ref<LevelMiscData>&);
    void SpawnMisc(const Ref<Template>&, Vector3 position);
    FIELDS(MiscManager, Component, decorations)

protected:
    void OnCreate() override;

private:
    void Decorate();

    Ref<SceneObject> content;  // holds them all
};
