// An event as an asset, by whose name designers connect components that don't know each other.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include <tuple>

class SceneObject;

/// The base of events with any values, for listeners that only want to know that it was raised.
class SharedEventBase : public ConfigAsset {
public:
    virtual void RegisterPlain(Handler<>) = 0;
    virtual void UnregisterPlain(const Handler<>&) = 0;
    virtual void RaisePlain() = 0;  // if the event has values, only reaches handlers that take none

    int replayCount = 0;  // how many of the latest raises each new listener gets at once
    FIELDS(SharedEventBase, ConfigAsset, replayCount)

protected:
    using Values = std::shared_ptr<void>;
    void Remember(Values);
    std::vector<Values> replayed;  // the latest last
};

template <class... Args>
class SharedEvent : public SharedEventBase {
public:
    template <class T, class Does>
    void Register(T* receiver, Does does) {
        event.Register(receiver, does);
        if constexpr (requires { Handler<Args...>(receiver, does); })
            for (auto& values : std::vector(replayed))
                std::apply(Handler<Args...>(receiver, does), *static_cast<std::tuple<Args...>*>(values.get()));
    }
    template <class T, class Does>
    void Unregister(T* receiver, Does does) { event.Unregister(receiver, does); }

    void Raise(const Args&... args) {
        if constexpr (sizeof...(Args) == 0) RaisePlain();
        else Tell(args...);
    }
    void RaisePlain() override {
        if constexpr (sizeof...(Args) == 0) Tell();
        else event.RaisePlain();
    }
    void RegisterPlain(Handler<> handler) override { event.Register(std::move(handler)); }
    void UnregisterPlain(const Handler<>& handler) override { event.Unregister(handler); }

    FIELDS(SharedEvent, SharedEventBase)
    OPERATIONS(SharedEvent, Raise)

private:
    void Tell(const Args&... args) {
        if (replayCount > 0)
            Remember(Hold(new std::tuple<Args...>(args...), [](void* old) { delete static_cast<std::tuple<Args...>*>(old); }));
        event.Raise(args...);
    }

    Event<Args...> event;
};

/// Raises an event that data may have left out.
template <class Event, class... Values>
void RaiseIfSet(const Ref<Event>& event, const Values&... values) {
    if (event) event->Raise(values...);
}

using SharedVoidEvent = SharedEvent<>;
using SharedBoolEvent = SharedEvent<bool>;
using SharedIntEvent = SharedEvent<int>;
using SharedFloatEvent = SharedEvent<float>;
using SharedDoubleEvent = SharedEvent<double>;
using SharedStringEvent = SharedEvent<std::string>;
using SharedVector2Event = SharedEvent<Vector2>;
using SharedVector3Event = SharedEvent<Vector3>;
using SharedSceneObjectEvent = SharedEvent<Ref<SceneObject>>;
