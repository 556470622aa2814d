// An ember-coloured echo beside the hero when a perk makes him too fast for the eye: his figure in his pose, with what he holds.
#pragma once
#include "engine/figure/FigureModel.h"

class AfterImage : public Component {
public:
    Vector3 aside{0.8f, 0, 0.5f};      // metres from the hero, away from the camera; the echo swings between all and a third of it
    float thickness = 0.4f;            // 0: invisible, 1: opaque

    FIELDS(AfterImage, Component, aside, thickness)

protected:
    void OnAfterFrame() override;

private:
    void Resemble(const FigureModel& hero);
};
