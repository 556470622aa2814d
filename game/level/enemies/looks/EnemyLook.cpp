#include "game/level/enemies/looks/EnemyLook.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Statics.h"
#include "engine/view/surroundings/Surroundings.h"

float EnemyLook::Fade::Advance(float by) {
    passed = std::min(seconds, passed + by);
    return std::max(0.f, passed / seconds);
}

void EnemyLook::Begin(const Ref<FigureModel>& whose) {
    model = whose;
    highlight = dither = saturation = rest = fog = {};
    Lie(false);
    if (!model) return;
    model->SetPaint(Paint::Overlay, 0);
    model->SetPaint(Paint::Dither, 1);
    model->SetPaint(Paint::Saturation, 0);
    model->SetPaint(Paint::Highlight, 0);
}

/// It appears out of the haze, first as a shape in the haze's colour.
void EnemyLook::ComeOutOfFog() {
    if (!model) return;
    fog = {1.6f};
    model->SetPaint(Paint::OverlayColor, Surroundings::Get().weather.fog.color);
    model->SetPaint(Paint::Overlay, 1);
    model->SetPaint(Paint::Dither, 0.01f);
}

void EnemyLook::Flash(bool isGreat) {
    if (rest.IsRunning()) return;
    highlight = {0.1f};
    rest = {isGreat ? 0.35f : 0.2f};
}

namespace {
struct Fallen {
    int lying = 0;
};
}  // namespace

void EnemyLook::Lie(bool isLying) {
    if (std::exchange(lies, isLying) != isLying) Statics<Fallen>().lying += isLying ? 1 : -1;
}

void EnemyLook::FadeAway() {
    constexpr int many = 8;
    FadeAway(0, Statics<Fallen>().lying > many ? 0.9f : 2);
    Lie(true);
    if (model) model->SetPaint(Paint::OverlayColor, {0.1f, 0.08f, 0.15f});  // as dark as their shadows: grey ones outshine the living
}

void EnemyLook::FadeAway(float after, float in) {
    highlight = fog = {};
    dither = {in, -after};
    saturation = {0.5f * in, -after};
    if (model) model->SetPaint(Paint::Highlight, 0);
}

void EnemyLook::Sink(float seconds) {
    constexpr float lastSeconds = 0.4f, depth = 0.3f;
    if (dither.seconds - dither.passed > lastSeconds) return;
    SceneObject& body = model->GetObject();
    body.SetPosition(body.GetPosition() - Vector3(0, depth / lastSeconds * seconds, 0));
}

void EnemyLook::Advance(float seconds) {
    if (!model) return;
    if (highlight.IsRunning()) {  // up and down again
        float share = highlight.Advance(seconds);
        model->SetPaint(Paint::Highlight, 0.5f * (1 - std::abs(2 * share - 1)));
    }
    if (rest.IsRunning()) rest.Advance(seconds);
    if (fog.IsRunning()) {
        float share = fog.Advance(seconds);
        model->SetPaint(Paint::Dither, std::min(1.f, 2.5f * share));
        model->SetPaint(Paint::Overlay, 1 - share);
    }
    if (dither.IsRunning()) {
        float share = dither.Advance(seconds);
        model->SetPaint(Paint::Dither, 1 - share * share);
        if (lies) {
            model->SetPaint(Paint::Overlay, std::min(0.75f, 2.5f * share));
            Sink(seconds);
        }
    }
    if (saturation.IsRunning()) {
        float share = saturation.Advance(seconds);
        model->SetPaint(Paint::Saturation, share * share);
    }
}
