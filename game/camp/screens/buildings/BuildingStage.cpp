/*
 * Dresses and sizes the model when a building is shown, then swings it while the camera is on. The
 * camera's enabled flag is the only record that something is shown, so OnFrame rests whenever it
 * is off.
 */
#include "game/camp/screens/buildings/BuildingStage.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/view/camera/Camera.h"
#include "game/camp/model/BuildingData.h"
#include "game/core/Layers.h"
#include <cmath>
#include <numbers>

REGISTER(BuildingStage);

void BuildingStage::OnCreate() {
    cam->SetCulling(LayerMask::Of(int(Layer::Stage)));
    model->GetObject().SetLayer(int(Layer::Stage), true);
    Hide();
}

void BuildingStage::Show(const BuildingData& building) {
    model->SetFigure(building.Figure);
    // Counts the thresholds that the level has reached: with looksFrom {5, 10}, level 7 gives look
    // 1 and level 3 gives look 0.
    auto look = std::size_t(std::ranges::count_if(looksFrom, [&](int level) { return building.Level() >= level; }));
    model->SetLook(int(look));
    // Back to scale 1 before the bounds are measured, or the last building's enlargement would
    // count as this one's size.
    model->GetObject().SetLocalScale(Vector3(1));
    float enlarged = look < nearness.size() ? nearness[look] : 1;
    model->GetObject().SetLocalScale(Vector3(enlarged * std::max(1.f, radius / model->GetBounds().radius)));  // small ones, such as a piece of wall
    shownFor = 0;
    cam->SetEnabled(true);
}

void BuildingStage::Hide() { cam->SetEnabled(false); }

void BuildingStage::OnFrame() {
    if (!cam->IsEnabled()) return;
    shownFor += Time::UnscaledDelta();
    // Unscaled time keeps the swing going in a paused game. With the defaults, 3.5 s is a quarter
    // of the period, so the model stands at 180 + 24 = 204 degrees.
    float turn = std::sin(shownFor / secondsOfSwing * 2 * std::numbers::pi_v<float>) * swing;
    model->GetObject().SetLocalDegrees({0, 180 + turn, 0});
}
