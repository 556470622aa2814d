// A value as an asset, which tells its listeners of every change. Designers connect components through it that don't know each other.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"

class SceneObject;

/// The interface of all that has a value of this type: a variable, a constant, or a scene's own variable. A field may take any of them.
template <class T>
class SharedValue {
public:
    virtual T GetValue() const = 0;
    FIELDS(SharedValue, NoBase)
protected:
    ~SharedValue() = default;
};

/// The base of variables of any type, for listeners that only want to know that the value has changed.
class SharedVariableBase : public ConfigAsset {
public:
    virtual void RegisterChange(Handler<>) = 0;
    virtual void UnregisterChange(const Handler<>&) = 0;
    FIELDS(SharedVariableBase, ConfigAsset)
};

template <class T>
class SharedVariable : public SharedVariableBase, public SharedValue<T> {
public:
    Event<T> onChange;  // with the new value

    T GetValue() const override { return value; }
    const T& View() const { return value; }  // without a copy, for lists
    T GetPrevious() const { return previous; }
    /// Raises the change event only for another value, unless it is forced to.
    virtual void SetValue(T to, bool isForced = false) {
        if constexpr (requires { bool(to == value); }) if (to == value && !isForced) return;
        previous = std::exchange(value, std::move(to));
        onChange.Raise(value);
    }
    void SetSilently(T to) { previous = std::exchange(value, std::move(to)); }
    void RegisterChange(Handler<> handler) override { onChange.Register(std::move(handler)); }
    void UnregisterChange(const Handler<>& handler) override { onChange.Unregister(handler); }

    FIELDS(SharedVariable, SharedVariableBase, value)
    OPERATIONS(SharedVariable, SetValue)

protected:
    T value{};
    T previous{};
};

/// A value that only data sets.
template <class T>
class SharedConstant : public ConfigAsset, public SharedValue<T> {
public:
    T value{};
    T GetValue() const override { return value; }
    FIELDS(SharedConstant, ConfigAsset, value)
};

// For variables that data may leave out. RaiseIfSet does the same for events.
template <class Variable, class... Values>
void SetIfSet(const Ref<Variable>& variable, Values&&... values) {
    if (variable) variable->SetValue(std::forward<Values>(values)...);
}
template <class Flag>
bool IsOn(const Ref<Flag>& flag) { return flag && flag->GetValue(); }

using SharedBool = SharedVariable<bool>;
using SharedInt = SharedVariable<int>;
using SharedFloat = SharedVariable<float>;
using SharedDouble = SharedVariable<double>;
using SharedString = SharedVariable<std::string>;
using SharedVector2 = SharedVariable<Vector2>;
using SharedVector3 = SharedVariable<Vector3>;
using SharedColor = SharedVariable<Color>;
using SharedSceneObject = SharedVariable<Ref<SceneObject>>;
using SceneObjectListVariable = SharedVariable<std::vector<Ref<SceneObject>>>;
