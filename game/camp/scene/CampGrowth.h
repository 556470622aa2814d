// Shows its object only between two levels of the camp: tents, lamps, a vegetable bed.
#pragma once
#include "engine/object/Component.h"

class CampGrowth : public Component {
public:
    int fromLevel = 0;
    int untilLevel = 1000;  // hidden from this level on

    FIELDS(CampGrowth, Component, fromLevel, untilLevel)

protected:
    void OnCreate() override;

private:
    void Show();
};
