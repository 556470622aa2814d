// Turn events of an object, such as a touch, a collision or its creation, into wired calls or callbacks of code.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/shared/CallList.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/view/camera/Visibility.h"
#include "game/core/events/KV_LifecycleEvents.h"

// Passes a press and its release on to two separate lists. The PointerEvent is dropped, so wired
// calls don't learn where the touch was.
class HelperPointerClicks : public Component, public PointerPressed {
public:
    CallList<> onPointerDown, onPointerUp;
    void OnPointerDown(const PointerEvent&) override { onPointerDown.Invoke(); }
    void OnPointerUp(const PointerEvent&) override { onPointerUp.Invoke(); }
    FIELDS(HelperPointerClicks, Component, onPointerDown, onPointerUp)
};

// Lets data wire calls to the moment when the visibility system reports the object as unseen.
class OnBecomeInvisibleAction : public Component, public VisibilityListener {
public:
    CallList<> onBecameInvisibleAction;
    void OnUnseen() override { onBecameInvisibleAction.Invoke(); }
    FIELDS(OnBecomeInvisibleAction, Component, onBecameInvisibleAction)
};

// Hands contacts to callbacks that code sets. They aren't among the FIELDS, so data can't wire
// them.
class PhysicsCollisionCallbacks : public Component, public ContactListener {
public:
    using Callback = std::function<void(Collider& other)>;
    // Each holds a single function: assigning another replaces the first. An empty one is skipped,
    // as calling an empty std::function would throw.
    Callback OnCollisionEnterCallback, OnCollisionStayCallback, OnCollisionExitCallback;
    // The first collider isn't passed on; the callback gets just the one that was touched.
    void OnContactEntered(Collider&, Collider& other) override { if (OnCollisionEnterCallback) OnCollisionEnterCallback(other); }
    void OnContactStays(Collider&, Collider& other) override { if (OnCollisionStayCallback) OnCollisionStayCallback(other); }
    void OnContactLeft(Collider&, Collider& other) override { if (OnCollisionExitCallback) OnCollisionExitCallback(other); }
    FIELDS(PhysicsCollisionCallbacks, Component)
};

// Offers a list for each of five moments, so one component can serve several of them, while
// KV_HookedEvent serves a single one.
class LifecycleMessageCallbacks : public Component {
public:
    CallList<> OnAwakeCallback, OnEnableCallback, OnStartCallback, OnDisableCallback, OnDestroyCallback;
    FIELDS(LifecycleMessageCallbacks, Component, OnAwakeCallback, OnEnableCallback, OnStartCallback, OnDisableCallback, OnDestroyCallback)
protected:
    void OnCreate() override { OnAwakeCallback.Invoke(); }
    void OnEnable() override { OnEnableCallback.Invoke(); }
    // Runs with the first frame, so calls that rely on other objects having been created fit
    // better here than in OnAwakeCallback.
    void OnFirstFrame() override { OnStartCallback.Invoke(); }
    void OnDisable() override { OnDisableCallback.Invoke(); }
    void OnDestroy() override { OnDestroyCallback.Invoke(); }
};

/// {"showAwake": true, "onAwake": [{"call": "..KeepObject"}]} lets an object outlive the scenes.
class KeepObjectInScenes : public KV_LifecycleEvents {
public:
    // Does nothing by itself: one of the wired events has to call it, as in the example above.
    void KeepObject() { TheWorld().Keep(GetObject()); }
    FIELDS(KeepObjectInScenes, KV_LifecycleEvents)
    OPERATIONS(KeepObjectInScenes, KeepObject)
};

/// Makes calls at one moment of its object's life.
class KV_HookedEvent : public Component {
public:
    enum class Hook { OnAwake, OnEnable, OnStart, OnUpdate, OnFixedUpdate, OnLateUpdate, OnDisable, OnDestroy };

    // Choose it before the object is created: OnAwake is tested just once, and the calls for
    // frames and steps that the base class has ended don't resume when this changes.
    Hook hook = Hook::OnAwake;
    CallList<> onHook;

    FIELDS(KV_HookedEvent, Component, hook, onHook)

protected:
    void OnCreate() override { Run(Hook::OnAwake); }
    void OnEnable() override { Run(Hook::OnEnable); }
    void OnFirstFrame() override { Run(Hook::OnStart); }
    // In these three, the base class ends the calls, so that only those of the chosen hook go on.
    void OnFrame() override { if (!Run(Hook::OnUpdate)) Component::OnFrame(); }
    // With hook = OnUpdate, Run() gives false here, and the base class ends the steps while the
    // frames go on.
    void OnStep() override { if (!Run(Hook::OnFixedUpdate)) Component::OnStep(); }
    void OnAfterFrame() override { if (!Run(Hook::OnLateUpdate)) Component::OnAfterFrame(); }
    void OnDisable() override { Run(Hook::OnDisable); }
    void OnDestroy() override { Run(Hook::OnDestroy); }

private:
    // The comma makes the result true after Invoke(), whatever the list holds. An empty list on
    // the chosen hook therefore still counts as run and keeps its calls going.
    bool Run(Hook now) { return hook == now && (onHook.Invoke(), true); }
};
NAMES(KV_HookedEvent::Hook, OnAwake, OnEnable, OnStart, OnUpdate, OnFixedUpdate, OnLateUpdate, OnDisable, OnDestroy)
