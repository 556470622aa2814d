// Something that comes into the camp with a level of it, and may leave with a later one: tents, lamps, a vegetable bed.
#pragma once
#include "engine/object/Component.h"

class CampGrowth : public Component {
public:
    int fromLevel = 0;
    int untilLevel = 1000;  // it is gone then

    FIELDS(CampGrowth, Component, fromLevel, untilLevel)

protected:
    void OnCreate() override;

private:
    void Show();
};
