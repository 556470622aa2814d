// The weapons that a supply held, in the order in which they are shown.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/hero/types.h"

struct SupplyDropData {
    std::vector<WeaponSet> Weapons;
    FIELDS(SupplyDropData, NoBase, Weapons)
};
using SupplyDropDataEvent = SharedEvent<SupplyDropData>;
