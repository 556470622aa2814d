// A star that flies from a gathered building to the camp's level, and says how much experience it is. The camp has it already.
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
