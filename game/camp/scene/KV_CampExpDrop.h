// A star that flies from a gathered building to the camp's level display, and shows how much experience it stands for. It is only an
// effect: the camp has the experience already.
#pragma once
#include "game/economy/drops/KV_Drop.h"

class Label;

class KV_CampExpDrop : public KV_Drop {
public:
    Needed<Label> expText;
    void SetExpText(float exp);
    FIELDS(KV_CampExpDrop, KV_Drop, expText)
    OPERATIONS(KV_CampExpDrop, SetExpText)
};
