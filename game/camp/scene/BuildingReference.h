// One look of a building, used from a certain level on: how its figure is coloured in each state, what is shown while somebody works
// there, and its animations. The Building shows the look that fits its level.
#pragma once
#include "engine/object/Component.h"
#include "game/camp/types.h"

class Animator;
class FigureModel;
class Material;

class BuildingReference : public Component {
public:
    int level = 0;  // the first level with this look
    Ref<Material> defaultMaterial, opacityMaterial;  // the latter during construction
    Ref<Animator> animator;
    std::vector<Ref<Animator>> othersAnimator;
    std::vector<Ref<FigureModel>> firstBuildingRenderers;
    std::vector<Ref<SceneObject>> vfxOnProducting;  // shown while it produces: smoke, light, the worker

    void Show();
    void Hide() { GetObject().SetActive(false); }
    void UpdateVisual(BuildingState);
    void SetFXSProducing(bool);
    // These two reach all animators, but none if `animator` isn't set.
    void TriggerAnimation(const std::string& trigger);
    void BoolAnimation(const std::string& name, bool);

    FIELDS(BuildingReference, Component, level, defaultMaterial, opacityMaterial, animator, othersAnimator, firstBuildingRenderers, vfxOnProducting)

private:
    template <class Act> void EachAnimator(Act) const;
};
