// A field that names an event: an asset ("@BossDied"), or one that belongs to an object of the scene ("Panel/Opened").
// If it names no event, or one that was destroyed, raising it does nothing.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "game/core/events/KV_SharedChildEvent.h"

// How the reference was set: Event for an ordinary event, ChildEvent for a KV_SharedChildEvent,
// Instancer for one that a component of the scene holds.
enum class SharedEventReferenceMode { Event, ChildEvent, Instancer };

// Hides from its user whether the event is an asset or a member of a component. It tracks the
// event together with the object whose life the event depends on.
template <class... Args>
class KV_SharedEventReference {
public:
    KV_SharedEventReference() = default;
    KV_SharedEventReference(Ref<SharedEvent<Args...>> event) { Set(event); }

    SharedEventReferenceMode GetMode() const { return mode; }
    // Both are needed: an event inside a component is gone when that component is destroyed, and
    // owner tells of that.
    explicit operator bool() const { return event && owner; }
    template <class T, class Does> void Register(T* receiver, Does does) { if (*this) event->Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { if (*this) event->Unregister(receiver, does); }
    void Raise(const Args&... args) {
        // Goes through the pointer of the derived type, so the Raise() that KV_SharedChildEvent
        // offers is the one called.
        if (child) child->Raise(args...);
        else if (*this) event->Raise(args...);
    }
    void RaisePlain() { if (*this) event->RaisePlain(); }

private:
    // Reading sets the members directly for an event of the scene, whose owner isn't the event
    // itself, as it is after Set().
    friend struct ValueIo<KV_SharedEventReference>;
    void Set(Ref<SharedEvent<Args...>> to) {
        event = to;
        owner = to;
        // The cast gives null for an ordinary event and for an empty reference, so both end in
        // mode Event.
        child = dynamic_cast<KV_SharedChildEvent<Args...>*>(to.Get());
        mode = child ? SharedEventReferenceMode::ChildEvent : SharedEventReferenceMode::Event;
    }

    Ref<SharedEvent<Args...>> event;
    Ref<Object> owner;  // the component that has it, or the event itself
    Ref<KV_SharedChildEvent<Args...>> child;  // the event, if it is a child event
    SharedEventReferenceMode mode = SharedEventReferenceMode::Event;
};

using KV_SharedVoidEventReference = KV_SharedEventReference<>;
using KV_SharedBoolEventReference = KV_SharedEventReference<bool>;
using KV_SharedIntEventReference = KV_SharedEventReference<int>;
using KV_SharedFloatEventReference = KV_SharedEventReference<float>;
using KV_SharedStringEventReference = KV_SharedEventReference<std::string>;
using KV_SharedVector2EventReference = KV_SharedEventReference<Vector2>;
using KV_SharedVector3EventReference = KV_SharedEventReference<Vector3>;
using KV_SharedSceneObjectEventReference = KV_SharedEventReference<Ref<SceneObject>>;

#include "engine/data/Registry.h"

// Reads the reference from text: "@BossDied" is read as an asset, "Panel/Opened" as a component
// that holds the event.
template <class... Args> struct ValueIo<KV_SharedEventReference<Args...>> {
    static void Read(KV_SharedEventReference<Args...>& reference, const JsonValue& from, Reader& reader) {
        // Clears what an earlier read left, above all child, which the path for events of the
        // scene doesn't set.
        reference = {};
        if (from.IsNull()) return;
        if (from.GetText().starts_with('@')) {
            Ref<SharedEvent<Args...>> event;
            reader.Read(event, from);
            return reference.Set(event);
        }
        Ref<SharedEventInstance<Args...>> local;
        reader.Read(local, from);
        if (local) {
            // Points into the component, so owner has to be set along with it; without it, the
            // reference would count as empty.
            reference.event = &local->event;
            reference.owner = local;
        }
        // Set even if no component was found, so the mode alone doesn't tell whether there is an
        // event; test the reference itself.
        reference.mode = SharedEventReferenceMode::Instancer;
    }
    static void Write(const KV_SharedEventReference<Args...>&, JsonWriter& to, const Names&) { to.Null(); }  // never saved
};
