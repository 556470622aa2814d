/*
 * Writes a field's value as text and ties fields to shared timers. RegisterTimer has to come
 * before a timer can be started or read, and UnregisterTimer takes back both the timer and the
 * handlers.
 */
#include "game/analytics/design/KV_AnalyticsField.h"
#include "engine/time/Time.h"
#include "game/analytics/design/KV_AnalyticsUtility.h"
#include "game/core/library/Utility.h"

namespace Kestrov::Analytics {

std::string KV_AnalyticsField::ValueToString() const {
    auto write = KV_AnalyticsUtility::GetFloatString;
    switch (type) {
        case FieldType::Int: return fmt::format("{}", intValue.GetValue());
        case FieldType::IntFormat: return KV_AnalyticsUtility::GetThreeDigits(intValue.GetValue());
        case FieldType::Float: return write(floatValue.GetValue());
        case FieldType::String: return stringValue.GetValue();
        case FieldType::Bool: return Utility::WordFor(boolValue.GetValue());
        case FieldType::Vector2: return fmt::format("x{} y{}", write(vector2Value.GetValue().x), write(vector2Value.GetValue().y));
        case FieldType::Vector3: {
            Vector3 at = vector3Value.GetValue();
            return fmt::format("x{} y{} z{}", write(at.x), write(at.y), write(at.z));
        }
        // Whole seconds, cut off: 12.9 gives 12. A timer that is not registered or not started
        // gives 0.
        case FieldType::Timer: return fmt::format("{}", timerRef ? std::int64_t(timerRef->GetElapsedTime(Time::Unscaled())) : 0);
    }
    return {};
}

std::string KV_AnalyticsField::ToString() const { return name.empty() ? "" : name + " " + ValueToString(); }

void KV_AnalyticsField::RegisterTimer(Timers& timers, const Object& manager) {
    // The first field with a key creates the timer and later ones share it, so one field's start
    // event also restarts what another reads.
    auto& known = timers[timerKey];
    if (!known) known = std::make_shared<Timer>();
    timerRef = known;
    if (!useEvents) return;
    // The handlers keep the address of this field, so it must not be moved or copied elsewhere
    // until UnregisterTimer has run.
    onStart = {&manager, [this] { StartTimer(); }};
    onReset = {&manager, [this] { ResetTimer(); }};
    if (startEvent) startEvent->RegisterPlain(onStart);
    if (resetEvent) resetEvent->RegisterPlain(onReset);
}

void KV_AnalyticsField::UnregisterTimer() {
    timerRef = nullptr;
    if (startEvent && onStart) startEvent->UnregisterPlain(onStart);
    if (resetEvent && onReset) resetEvent->UnregisterPlain(onReset);
}

void KV_AnalyticsField::StartTimer() {
    // Starting a running timer begins again from zero.
    if (timerRef) *timerRef = {true, Time::Unscaled()};
}
void KV_AnalyticsField::ResetTimer() {
    if (timerRef) timerRef->started = false;
}

}  // namespace Kestrov::Analytics
