// How a box looks: a gradient with an edge and a shadow. Lengths are units.
#pragma once
#include "engine/object/Math.h"

struct Surface {
    Color above, below, edge{0, 0, 0, 0}, shadow{0, 0, 0, 0}, lipColor;
    float radius = 0, edgeWidth = 0;
    float shine = 0;           // along the upper rim
    float burn = 0;            // how deep the rim is burnt away, as that of old paper
    float drop = 0, blur = 0;  // of the shadow
    float spread = 0;          // how far it reaches beyond its element, for rings
    float lip = 0, sink = 0;   // height of a button's thick lower side; how far its face is pressed down onto it
};
