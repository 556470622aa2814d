// Makes the calls that designers list for the moments of its object's life, each switched on by itself.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class KV_LifecycleEvents : public Component {
public:
    bool showOnEnable = false, showOnDisable = false, showOnDestroy = false, showAwake = false, showStart = false;
    CallList<> onAwake, onEnable, onDisable, onStart, onDestroy;

    FIELDS(KV_LifecycleEvents, Component, showOnEnable, showOnDisable, showOnDestroy, showAwake, showStart, onAwake, onEnable,
           onDisable, onStart, onDestroy)

protected:
    void OnCreate() override { if (showAwake) onAwake.Invoke(); }
    void OnEnable() override { if (showOnEnable) onEnable.Invoke(); }
    void OnFirstFrame() override { if (showStart) onStart.Invoke(); }
    void OnDisable() override { if (showOnDisable) onDisable.Invoke(); }
    void OnDestroy() override { if (showOnDestroy) onDestroy.Invoke(); }
};
