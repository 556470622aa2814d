// Places a level's single decorations, each a while after it was asked for.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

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
    Ref<SharedInt> levelIndex;
    Ref<SharedBool> challengeMode;  // a challenge has none
    Ref<SharedVoidEvent> onLoadLevel;

    void SpawnMisc(const Ref<LevelMiscData>&);
    void SpawnMisc(const Ref<Template>&, Vector3 position);
    FIELDS(MiscManager, Component, decorations, levelIndex, challengeMode, onLoadLevel)

protected:
    void OnCreate() override;

private:
    void Decorate();

    Ref<SceneObject> content;  // holds them all
};
