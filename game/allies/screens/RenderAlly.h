// An ally's figure outside the battle, on the stage of a popup or in the camp: it also moves in a pause, and reacts to the events for
// being dragged and merged.
#pragma once
#include "engine/shared/SharedEvent.h"

class AllyData;
class Animator;
class FigureModel;
class ParticleEffect;

class RenderAlly : public Component {
public:
    Needed<AllyData> ally;
    Ref<SharedVoidEvent> allyRenderDragging, allyRenderIdle, allyRenderMerge;
    Ref<ParticleEffect> mergeEffect;

    void SetIdle();
    void SetDragging();
    void MergeEffect();
    void ShowHideWeapon(bool);
    void ShowTier(int tier);  // puts on the outfit of this tier

    FIELDS(RenderAlly, Component, ally, allyRenderDragging, allyRenderIdle, allyRenderMerge, mergeEffect)
    OPERATIONS(RenderAlly, SetIdle, SetDragging, MergeEffect, ShowHideWeapon, ShowTier)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { Listen(false); }

private:
    void Listen(bool isOn);

    Ref<Animator> animator;
    Ref<FigureModel> figure;
};
