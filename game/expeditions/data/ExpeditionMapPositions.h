// Where the cities lie on the expeditions' map, in units from its middle, y up.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/expeditions/types.h"

class ExpeditionMapPositions : public ConfigAsset {
public:
    KV_Dictionary<ExpeditionPlace, Vector2> Positions;

    Vector2 GetPosition(ExpeditionPlace place) const { return Positions.Get(place); }
    FIELDS(ExpeditionMapPositions, ConfigAsset, Positions)
};
