// Makes a list of calls whenever one of some events is raised: {"KV_SimpleVoidListener": {"eventReferences": ["@BossDied"],
// "onRaise": [{"call": "Banner.Show"}]}}.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"

// Turns raised shared events into the calls that a designer has listed. Depending on
// registeredOnlyWhenEnabled, Hear is registered with the events between OnEnable and OnDisable, or
// between OnFirstFrame and OnDestroy. A raise then runs Hear, which passes the event's arguments
// on to onRaise. The flag and the list of events must stay as they are while it listens, because
// unregistering reads both again.
template <class... Args>
class KV_SimpleSharedListener : public Component {
public:
    bool registeredOnlyWhenEnabled = true;  // else it listens from its first frame until it is destroyed
    std::vector<Ref<SharedEvent<Args...>>> eventReferences;
    CallList<Args...> onRaise;

    FIELDS(KV_SimpleSharedListener, Component, registeredOnlyWhenEnabled, eventReferences, onRaise)

protected:
    void OnEnable() override { if (registeredOnlyWhenEnabled) Register(); }
    void OnDisable() override { if (registeredOnlyWhenEnabled) Unregister(); }
    void OnFirstFrame() override { if (!registeredOnlyWhenEnabled) Register(); }
    void OnDestroy() override { if (!registeredOnlyWhenEnabled) Unregister(); }

private:
    void Hear(const Args&... args) { onRaise.Invoke(args...); }
    void Register() {
        // Empty entries are skipped. Unregister names the same object and method, which is how the
        // two calls match.
        for (auto& event : eventReferences) if (event) event->Register(this, &KV_SimpleSharedListener::Hear);
    }
    void Unregister() {
        for (auto& event : eventReferences) if (event) event->Unregister(this, &KV_SimpleSharedListener::Hear);
    }
};

using KV_SimpleVoidListener = KV_SimpleSharedListener<>;
using KV_SimpleBoolListener = KV_SimpleSharedListener<bool>;
using KV_SimpleIntListener = KV_SimpleSharedListener<int>;
using KV_SimpleFloatListener = KV_SimpleSharedListener<float>;
using KV_SimpleStringListener = KV_SimpleSharedListener<std::string>;
using KV_SimpleVector2Listener = KV_SimpleSharedListener<Vector2>;
using KV_SimpleVector3Listener = KV_SimpleSharedListener<Vector3>;
using KV_SimpleSceneObjectListener = KV_SimpleSharedListener<Ref<SceneObject>>;
