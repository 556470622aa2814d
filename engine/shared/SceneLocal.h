// Shared variables and events as components: they belong to one object of a scene, and end with it. Data refers to them by their path.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

template <class T>
class SharedVariableInstance : public Component, public SharedValue<T> {
public:
    SharedVariable<T> variable;

    T GetValue() const override { return variable.GetValue(); }
    void SetValue(T to) { variable.SetValue(std::move(to)); }

    FIELDS(SharedVariableInstance, Component)
    OPERATIONS(SharedVariableInstance, SetValue)
};

/// True when a step of the start-up is done. The loading screen waits until all of its flags are true.
using DoneFlag = SharedVariableInstance<bool>;

template <class... Args>
class SharedEventInstance : public Component {
public:
    SharedEvent<Args...> event;

    void Raise(const Args&... args) { event.Raise(args...); }

    FIELDS(SharedEventInstance, Component)
    OPERATIONS(SharedEventInstance, Raise)
};
