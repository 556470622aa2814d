// Shows one building of the camp in the round, as it looks at its level. The panels about buildings share it: each shows
// @BuildingPicture, and only one is open at a time.
#pragma once
#include "engine/object/Component.h"

class BuildingData;
class Camera;
class FigureModel;

class BuildingStage : public Component {
public:
    Needed<Camera> cam;
    Needed<FigureModel> model;
    std::vector<int> looksFrom;             // the levels at which it changes
    std::vector<float> nearness;            // one for each look: what is still small fills the picture, too
    float radius = 6.5;                     // that a small one is enlarged to
    float swing = 24, secondsOfSwing = 14;  // degrees to each side, so that one sees its walls

    void Show(const BuildingData&);
    void Hide();

    FIELDS(BuildingStage, Component, cam, model, looksFrom, nearness, radius, swing, secondsOfSwing)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    float shownFor = 0;
};
