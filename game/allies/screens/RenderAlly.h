// An ally before the player, on a stage or in the camp: he moves in a pause too, and hears when he is picked up or has merged.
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
    void ShowTier(int tier);  // the dress that he wears then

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
