// An event that is a special case of a more general one, its mainEvent, and raises that one first.
#pragma once
#include "engine/shared/SharedEvent.h"

template <class... Args>
class KV_SharedChildEvent : public SharedEvent<Args...> {
public:
    using Parent = SharedEvent<Args...>;
    Ref<Parent> mainEvent;

    /// Raises the main event, but not the main event's own main event: only RaisePlain() goes all the way up.
    void Raise(const Args&... args) {
        if constexpr (sizeof...(Args) > 0)
            if (mainEvent) mainEvent->Raise(args...);
        Parent::Raise(args...);
    }
    void RaisePlain() override {
        if (mainEvent) mainEvent->RaisePlain();
        Parent::RaisePlain();
    }

    FIELDS(KV_SharedChildEvent, Parent, mainEvent)
    OPERATIONS(KV_SharedChildEvent, Raise)
};

using KV_SharedVoidChildEvent = KV_SharedChildEvent<>;
using KV_SharedBoolChildEvent = KV_SharedChildEvent<bool>;
using KV_SharedIntChildEvent = KV_SharedChildEvent<int>;
using KV_SharedFloatChildEvent = KV_SharedChildEvent<float>;
using KV_SharedStringChildEvent = KV_SharedChildEvent<std::string>;
using KV_SharedVector2ChildEvent = KV_SharedChildEvent<Vector2>;
using KV_SharedVector3ChildEvent = KV_SharedChildEvent<Vector3>;
using KV_SharedSceneObjectChildEvent = KV_SharedChildEvent<Ref<SceneObject>>;
