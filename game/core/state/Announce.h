// How the phases of a run and the loading of levels tell everybody: a listener that fails is logged, and keeps the player from no level.
#pragma once
#include "engine/system/Guarded.h"

template <class Event, class... Values>
void Announce(const Event& event, const Values&... values) {
    Guarded(event->name, [&] { event->Raise(values...); });
}

/// The same for a variable that others watch.
template <class Variable, class Value>
void Publish(const Variable& variable, const Value& to) {
    Guarded(variable->name, [&] { variable->SetValue(to); });
}
