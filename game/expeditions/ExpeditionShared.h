// The event type by which the screens of expeditions open each other.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/save/SavedValues.h"

struct Expedition;

/// Raised to open a window about that expedition.
using ExpeditionEvent = SharedEvent<Saved<Expedition>>;
