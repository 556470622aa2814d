// Renders a building of the camp as a turning 3D model, in the look of its level. The panels about buildings share this stage: each
// shows its picture, @BuildingPicture, and only one panel is open at a time.
#pragma once
#include "engine/object/Component.h"

class BuildingData;
class Camera;
class FigureModel;

class BuildingStage : public Component {
public:
    Needed<Camera> cam;
    Needed<FigureModel> model;
    std::vector<int> looksFrom;             // levels at which the look changes
    std::vector<float> nearness;            // scale of each look, so that small ones fill the picture, too
    float radius = 6.5;                     // to which smaller models are enlarged
    float swing = 24, secondsOfSwing = 14;  // degrees to each side, to show the walls

    void Show(const BuildingData&);
    void Hide();

    FIELDS(BuildingStage, Component, cam, model, looksFrom, nearness, radius, swing, secondsOfSwing)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    float shownFor = 0;
};
