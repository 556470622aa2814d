// What it costs to have a level of training at once, and how much a coupon or a video takes off it.
#pragma once
#include "game/economy/TimeReduction.h"

class TreeTrainingTimeReduction : public TimeReduction {
public:
    FIELDS(TreeTrainingTimeReduction, TimeReduction)
};
