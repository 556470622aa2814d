// Centres the figures below it and scales them to one size, seen from the front: a picture of them needs no measures of its own.
//   {"ShownWhole": {}, "children": [{"figure": "katana", "turn": [0, 0, 40]}]}
#pragma once
#include "engine/object/Component.h"

class ShownWhole : public Component {
public:
    float size = 1;  // metres that the longer side takes, across or upright
    FIELDS(ShownWhole, Component, size)

protected:
    void OnEnable() override;
};
