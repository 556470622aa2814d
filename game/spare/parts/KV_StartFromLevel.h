// Shows objects from a given level on.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class SharedEventBase;

class KV_StartFromLevel : public Component {
public:
    KV_SharedIntReference startLevel;
    Needed<SharedInt> currentLevel;
    // Optional: without it, the check runs on enabling or when something calls Check().
    Ref<SharedEventBase> levelLoadedEvent;
    std::vector<Ref<SceneObject>> targetObjects;

    // Reaching startLevel exactly is enough. A level below it hides the objects again.
    void Check();

    FIELDS(KV_StartFromLevel, Component, startLevel, currentLevel, levelLoadedEvent, targetObjects)
    OPERATIONS(KV_StartFromLevel, Check)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
