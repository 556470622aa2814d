// A named event that designers wire components together with.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/shared/Event.h"
#include <deque>
#include <tuple>

class SceneObject;

/// Any event, whatever it carries: one can listen for the raise alone.
class SharedEventBase : public ConfigAsset {
public:
    virtual void RegisterPlain(Handler<>) = 0;
    virtual void UnregisterPlain(const Handler<>&) = 0;
    virtual void RaisePlain() = 0;  // reaches only those who take no values
    FIELDS(SharedEventBase, ConfigAsset)
};

template <class... Args>
class SharedEvent : public SharedEventBase {
public:
    int replayCount = 0;  // so many of the latest raises are told to each new listener

    template <class T, class Does>
    void Register(T* receiver, Does does) {
        event.Register(receiver, does);
        if constexpr (std::constructible_from<Handler<Args...>, T*, Does>)
            for (auto& values : std::deque(replayed)) std::apply(Handler<Args...>(receiver, does), values);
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

    FIELDS(SharedEvent, SharedEventBase, replayCount)
    OPERATIONS(SharedEvent, Raise)

private:
    void Tell(const Args&... args) {
        if (replayCount > 0) {
            replayed.emplace_back(args...);
            if (replayed.size() > std::size_t(replayCount)) replayed.pop_front();
        }
        event.Raise(args...);
    }

    Event<Args...> event;
    std::deque<std::tuple<Args...>> replayed;
};

/// For events that designers may leave out.
template <class... Args, class... Values>
void RaiseIfSet(const Ref<SharedEvent<Args...>>& event, const Values&... values) {
    if (event) event->Raise(values...);
}

using SharedVoidEvent = SharedEvent<>;
using SharedBoolEvent = SharedEvent<bool>;
using SharedIntEvent = SharedEvent<int>;
using SharedFloatEvent = SharedEvent<float>;
using SharedStringEvent = SharedEvent<std::string>;
using SharedVector2Event = SharedEvent<Vector2>;
using SharedVector3Event = SharedEvent<Vector3>;
using SharedSceneObjectEvent = SharedEvent<Ref<SceneObject>>;
