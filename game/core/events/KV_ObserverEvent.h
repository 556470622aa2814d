// The events that managers publish to code: perksManager.OnRankUp.Register(this, &UIPerks::Refresh).
// What designers wire between assets is a SharedEvent.
#pragma once
#include "engine/shared/Event.h"

template <class... Args>
using KV_ObserverEvent = Event<Args...>;
