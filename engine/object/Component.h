// A part of a SceneObject that gives it behaviour. Override the moments that you need, OnCreate() to OnQuit(); only the World calls them.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"

class Component : public Object {
public:
    ~Component() override;
    SceneObject& GetObject() const { return *owner; }
    const std::string& GetName() const { return owner->name; }
    std::string Describe() const override;

    /// Switching a component off ends its frames, not its operations, handlers and routines.
    void SetEnabled(bool);
    bool IsEnabled() const { return isEnabled; }
    bool IsActiveAndEnabled() const { return isEnabled && owner->IsActive(); }
    bool IsGone() const { return isGone; }  // destroyed, though its last calls may still be to come

    /// The routine runs up to its first wait inside of this call. It ends with this component, and when its object is deactivated.
    Routines::Id StartRoutine(Routine);
    void StopRoutine(Routines::Id id) { routines.Stop(id); }
    void StopRoutines() { routines.StopAll(); }
    bool IsRoutineRunning(Routines::Id id) const { return routines.IsRunning(id); }

    // Short forms of the same searches of its object.
    template <class T> T* Get() const { return owner->Get<T>(); }
    template <class T> T* GetInChildren(bool withInactive = false) const { return owner->GetInChildren<T>(withInactive); }
    template <class T> T* GetInParents(bool withInactive = false) const { return owner->GetInParents<T>(withInactive); }

    FIELDS(Component, NoBase)
    OPERATIONS(Component, SetEnabled)

protected:
    // OnCreate() and OnEnable() run inside of the call that creates or activates the object; data has set the fields by then.
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnFirstFrame() {}  // once in its life, before its first step and frame
    virtual void OnStep() { wants &= ~Step; }  // physics; not while the game is paused
    virtual void OnFrame() { wants &= ~Frame; }
    virtual void OnAfterFrame() { wants &= ~AfterFrame; }  // after everything has moved, for what follows other objects
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  // only if it was created

    virtual void OnPause(bool isPaused) { (void)isPaused; }  // the application went to the background, or came back
    virtual void OnFocus(bool hasFocus) { (void)hasFocus; }
    virtual void OnQuit() {}

    /// Components with a lower number come first within a pass, as managers do with negative ones. Equal ones go by age.
    virtual int GetOrder() const { return 0; }

private:
    friend class World;
    friend class SceneObject;
    friend class ComponentIndex;
    // The passes that still call this component. The base class's OnStep(), OnFrame() and OnAfterFrame() end theirs at the first call:
    // so a class needn't say which ones it overrides.
    enum Wants : std::uint8_t { Step = 1, Frame = 2, AfterFrame = 4 };

    SceneObject* owner = nullptr;
    Routines routines{this};
    std::uint32_t age = 0;
    int order = 0;
    std::vector<Component*>* listed = nullptr;  // its list in the ComponentIndex; `seat` is its place there
    std::size_t seat = 0;
    std::uint8_t wants = Step | Frame | AfterFrame;
    std::uint8_t listedIn = 0;
    bool isEnabled = true, isCreated = false, isRunning = false, hasStarted = false, isGone = false;
};
