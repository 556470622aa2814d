// Shows objects once an event was raised a number of times. The count is saved between runs of the game.
#pragma once
#include "engine/object/Component.h"

class SharedEventBase;

class KV_ActiveAfter : public Component {
public:
    Ref<SharedEventBase> trigger;
    int required = 1;
    std::string key;  // under which the count is kept
    std::vector<Ref<SceneObject>> targetObjects;

    FIELDS(KV_ActiveAfter, Component, trigger, required, key, targetObjects)

protected:
    void OnFirstFrame() override;
    void OnDestroy() override;

private:
    void Count();
    void ShowTargets(bool areActive);

    int count = 0;
};
