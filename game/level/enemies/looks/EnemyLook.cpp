#include "game/level/enemies/looks/EnemyLook.h"
#include "engine/figure/FigureModel.h"

float EnemyLook::Fade::Advance(float by) {
    passed = std::min(seconds, passed + by);
    return passed / seconds;
}

void EnemyLook::Begin(const Ref<FigureModel>& whose) {
    model = whose;
    highlight = dither = saturation = {};
    if (!model) return;
    model->SetFloat("_Dither", 1);
    model->SetFloat("_Saturation", 0);
    model->SetFloat("_Highlight", 0);
}

void EnemyLook::Flash() { highlight = {0.1f}; }

void EnemyLook::FadeAway() {
    highlight = {};
    dither = {2}, saturation = {1};
    if (model) model->SetFloat("_Highlight", 0);
}

void EnemyLook::Advance(float seconds) {
    if (!model) return;
    if (highlight.IsRunning()) {  // there and back
        float share = highlight.Advance(seconds);
        model->SetFloat("_Highlight", 0.5f * (1 - std::abs(2 * share - 1)));
    }
    if (dither.IsRunning()) {
        float share = dither.Advance(seconds);
        model->SetFloat("_Dither", 1 - share * share);
    }
    if (saturation.IsRunning()) {
        float share = saturation.Advance(seconds);
        model->SetFloat("_Saturation", share * share);
    }
}
