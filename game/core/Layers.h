// What is found by whom. Data uses the names: {"layer": "Enemy"}; code LayerMask::Of(Layer::Enemy).
#pragma once
#include "engine/data/Fields.h"

enum class Layer {
    Default,
    Stage = 7,  // what turns in a window of the interface, before a camera of its own
    Hero = 8,
    Enemy = 9,
    Slot = 12,  // of the allies' formation
    Bar = 13,   // what floats over fighters
    CampBuilding = 14,
    Strike = 15  // shots, and what perks leave on the road: the allies' section shows it without them
};
NAMES(Layer, Default, Stage, Hero, Enemy, Slot, Bar, CampBuilding, Strike)
