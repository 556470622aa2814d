// What it costs to end a training at once, and by how many minutes a coupon or a video shortens it.
#pragma once
#include "game/economy/TimeReduction.h"

class TreeTrainingTimeReduction : public TimeReduction {
public:
    FIELDS(TreeTrainingTimeReduction, TimeReduction)
};
