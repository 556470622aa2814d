// A drawing and its colours: what the name of an icon stands for.
#pragma once
#include "engine/object/Math.h"
#include <string>

class Sprite;

struct IconLook {
    std::string drawing;
    Color above, below;
    bool isSilhouette = true;  // drawn in the colours of the ink
    static IconLook Of(const std::string& name);  // the name of a Sprite or of a drawing
    static IconLook Of(const Sprite&);
};
