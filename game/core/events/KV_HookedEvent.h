// Makes calls at one moment of its object's life.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

// Every moment reports to Run, but only the one chosen in hook invokes the list. For several
// moments an object needs several of these components.
class KV_HookedEvent : public Component {
public:
    enum class Hook { OnAwake, OnEnable, OnStart, OnUpdate, OnFixedUpdate, OnLateUpdate, OnDisable, OnDestroy };

    Hook hook = Hook::OnAwake;
    CallList<> onHook;

    FIELDS(KV_HookedEvent, Component, hook, onHook)

protected:
    void OnCreate() override { Run(Hook::OnAwake); }
    void OnEnable() override { Run(Hook::OnEnable); }
    void OnFirstFrame() override { Run(Hook::OnStart); }
    // The pass of another moment is left at the first call.
    void OnFrame() override { if (!Run(Hook::OnUpdate)) Component::OnFrame(); }
    void OnStep() override { if (!Run(Hook::OnFixedUpdate)) Component::OnStep(); }
    void OnAfterFrame() override { if (!Run(Hook::OnLateUpdate)) Component::OnAfterFrame(); }
    void OnDisable() override { Run(Hook::OnDisable); }
    void OnDestroy() override { Run(Hook::OnDestroy); }

private:
    // The comma makes the result true once the calls are made, whatever they do. False means that
    // another moment is chosen, upon which OnFrame, OnStep and OnAfterFrame fall back to the base
    // method.
    bool Run(Hook now) { return hook == now && (onHook.Invoke(), true); }
};

NAMES(KV_HookedEvent::Hook, OnAwake, OnEnable, OnStart, OnUpdate, OnFixedUpdate, OnLateUpdate, OnDisable, OnDestroy)
