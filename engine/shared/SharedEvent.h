// A named event that designers wire components together with.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include <tuple>

class SceneObject;

/// Any event, whatever it carries: one can listen for the raise alone.
class SharedEventBase : public ConfigAsset {
public:
    virtual void RegisterPlain(Handler<>) = 0;
    virtual void UnregisterPlain(const Handler<>&) = 0;
    virtual void RaisePlain() = 0;  // reaches only those who take no values

    int replayCount = 0;  // so many of the latest raises are told to each new listener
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

/// Raises an event that designers may have left out.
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
