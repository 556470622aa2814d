// Places a level's single decorations, each a while after it was asked for.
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
    OrderedMap<int, Ref<LevelMiscData>> decorations;  // of the levels with these numbers

    void SpawnMisc(const Ref<LevelMiscData>&);
    void SpawnMisc(const Ref<Template>&, Vector3 position);
    FIELDS(MiscManager, Component, decorations)

protected:
    void OnCreate() override;

private:
    void Decorate();

    Ref<SceneObject> content;  // holds them all
};
