// One look of a building, from a level on: what its figure is painted like while it is locked, free or being built, what goes on
// where somebody works, and how it moves. The Building shows the one that fits.
#pragma once
#include "engine/object/Component.h"
#include "game/camp/types.h"

class Animator;
class FigureModel;
class Material;

class BuildingReference : public Component {
public:
    int level = 0;  // the first one that looks so
    Ref<Material> defaultMaterial, opacityMaterial;  // the latter while something is built
    Ref<Animator> animator;
    std::vector<Ref<Animator>> othersAnimator;
    std::vector<Ref<FigureModel>> firstBuildingRenderers;
    std::vector<Ref<SceneObject>> vfxOnProducting;  // smoke, light, whoever works there

    void Show();
    void Hide() { GetObject().SetActive(false); }
    void UpdateVisual(BuildingState);
    void SetFXSProducing(bool);
    // For all its animators, unless the first one is missing.
    void TriggerAnimation(const std::string& trigger);
    void BoolAnimation(const std::string& name, bool);

    FIELDS(BuildingReference, Component, level, defaultMaterial, opacityMaterial, animator, othersAnimator, firstBuildingRenderers, vfxOnProducting)

private:
    template <class Act> void EachAnimator(Act) const;
};
