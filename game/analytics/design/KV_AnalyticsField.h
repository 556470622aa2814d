// A value that designers add to a design event: read from a shared variable, or a timer's, at the moment when the event is sent.
//   {"name": "level", "type": "IntFormat", "intValue": "@CurrentLevel"}
//   {"name": "seconds", "type": "Timer", "timerKey": "level", "useEvents": true, "startEvent": "@OnLevelStart"}
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/events/KV_SharedReference.h"
#include <map>

namespace Kestrov::Analytics {

enum class FieldType { Int, IntFormat, Float, String, Bool, Vector2, Vector3, Timer };
NAMES(FieldType, Int, IntFormat, Float, String, Bool, Vector2, Vector3, Timer)

struct Timer {
    bool started = false;
    double startValue = 0;  // real time, in seconds
    double GetElapsedTime(double now) const { return started ? now - startValue : 0; }
};
/// The timers by their keys: fields with the same key share one.
using Timers = std::map<std::string, std::shared_ptr<Timer>>;

struct KV_AnalyticsField {
    FieldType type = FieldType::Int;
    std::string name;
    KV_SharedIntReference intValue;  // IntFormat writes 7 as 007
    KV_SharedFloatReference floatValue;
    KV_SharedStringReference stringValue;
    KV_SharedBoolReference boolValue;
    KV_SharedVector2Reference vector2Value;
    KV_SharedVector3Reference vector3Value;
    std::string timerKey;
    bool useEvents = false;
    Ref<SharedVoidEvent> startEvent, resetEvent;

    std::string ValueToString() const;
    std::string ToString() const;  // "level 007"; nothing without a name

    void RegisterTimer(Timers&, const Object& manager);
    void UnregisterTimer();
    void StartTimer();
    void ResetTimer();

    FIELDS(KV_AnalyticsField, NoBase, type, name, intValue, floatValue, stringValue, boolValue, vector2Value, vector3Value, timerKey, useEvents,
           startEvent, resetEvent)

private:
    std::shared_ptr<Timer> timerRef;  // while the manager is enabled
    Handler<> onStart, onReset;
};

}  // namespace Kestrov::Analytics
