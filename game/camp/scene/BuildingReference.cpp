#include "game/camp/scene/BuildingReference.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"

REGISTER(BuildingReference);

namespace {
constexpr Color lockedColor{0.149f, 0.149f, 0.169f}, availableColor{0.349f, 0.784f, 0.914f};

struct StatePaint {
    bool isBeingBuilt = false;
    float overlay = 0;
    Color overlayColor{0, 0, 0, 0};
};
}  // namespace

static StatePaint PaintOf(BuildingState state) {
    switch (state) {
    case BuildingState::Locked: return {false, 1, lockedColor};
    case BuildingState::Available: return {false, 0.6f, availableColor};
    case BuildingState::InConstruction: return {true};  // only here: an upgrade doesn't change the material
    default: return {};
    }
}

void BuildingReference::Show() {
    GetObject().SetActive(true);
    TriggerAnimation("Unlock");
}

void BuildingReference::UpdateVisual(BuildingState state) {
    SetFXSProducing(state == BuildingState::Producing);
    auto [isBeingBuilt, overlay, color] = PaintOf(state);
    for (auto& figure : firstBuildingRenderers) {
        if (!figure) continue;
        figure->SetMaterial(isBeingBuilt ? opacityMaterial : defaultMaterial);
        figure->SetPaint(Paint::Overlay, overlay);
        if (overlay > 0) figure->SetPaint(Paint::OverlayColor, color);
    }
}

void BuildingReference::SetFXSProducing(bool isOn) {
    for (auto& effect : vfxOnProducting) if (effect) effect->SetActive(isOn);
    BoolAnimation("Producing", isOn);
}

template <class Act>
void BuildingReference::EachAnimator(Act act) const {
    if (!animator) return;
    act(*animator);
    for (auto& other : othersAnimator) if (other) act(*other);
}

void BuildingReference::TriggerAnimation(const std::string& trigger) { EachAnimator([&](Animator& one) { one.SetTrigger(trigger); }); }
void BuildingReference::BoolAnimation(const std::string& name, bool isOn) { EachAnimator([&](Animator& one) { one.SetBool(name, isOn); }); }
