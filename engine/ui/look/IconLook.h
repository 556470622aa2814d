// What the name of a picture comes down to: a drawing and its colours.
#pragma once
#include "engine/object/Math.h"
#include <string>

class Sprite;

struct IconLook {
    std::string drawing;
    Color above, below;
    bool isSilhouette = true;  // then it takes the colours of the ink
    static IconLook Of(const std::string& name);  // a sprite's, or a drawing's
    static IconLook Of(const Sprite&);
};
