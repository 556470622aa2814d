// The layers of objects, by which physics and cameras choose what they find or show. Data uses their names: {"layer": "Enemy"};
// code uses LayerMask::Of(Layer::Enemy).
#pragma once
#include "engine/data/Fields.h"

enum class Layer {
    Default,
    Stage = 7,  // 3D objects shown in a window of the interface, by a camera of their own
    Hero = 8,
    Enemy = 9,
    Slot = 12,  // places in the allies' formation
    Bar = 13,   // health bars and the like over fighters
    CampBuilding = 14,
    Strike = 15  // shots, and what perks leave on the road; hidden in the allies section
};
NAMES(Layer, Default, Stage, Hero, Enemy, Slot, Bar, CampBuilding, Strike)
