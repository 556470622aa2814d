// An echo of the hero, who is too fast for the eye: his figure in his own pose, with whatever he holds, aside and all ember.
#pragma once
#include "engine/figure/FigureModel.h"

class AfterImage : public Component {
public:
    Vector3 aside{0.8f, 0, 0.5f};      // of him, and farther from the eye; it beats to and fro between that and a third of it
    float thickness = 0.4f;            // 0 is never seen, 1 hides what is behind it

    FIELDS(AfterImage, Component, aside, thickness)

protected:
    void OnAfterFrame() override;

private:
    void Resemble(const FigureModel& hero);
};
