// Event types that the camp's scene and screens share: to open a building's panel, and to show gathered goods. Expeditions
// use the latter, too.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/types.h"

class BuildingData;

/// Opens a panel about a building.
using BuildingDataEvent = SharedEvent<Ref<BuildingData>>;

/// What was gathered, for the screen that shows it.
struct GatherScreenData {
    float Exp = 0;
    KV_Dictionary<Currency, double> Resources;
    int Supplies = 0;
    std::size_t CountKinds() const { return Resources.entries.size() + (Supplies > 0); }
    FIELDS(GatherScreenData, NoBase, Exp, Resources, Supplies)
};
using GatherScreenDataEvent = SharedEvent<GatherScreenData>;
