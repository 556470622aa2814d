// What the expeditions' screens tell each other.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/save/SavedValues.h"

struct Expedition;

/// Opens a window about an expedition.
using ExpeditionEvent = SharedEvent<Saved<Expedition>>;
