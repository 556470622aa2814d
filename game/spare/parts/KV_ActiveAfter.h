// Shows objects once an event has come a number of times; the count outlasts the run.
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
