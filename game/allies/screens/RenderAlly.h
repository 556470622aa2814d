// An ally before the player, on a stage or in the camp: he moves in a pause too, and can be dressed for his tier.
#pragma once
#include "engine/object/Component.h"

class AllyData;
class Animator;
class FigureModel;
class ParticleEffect;

class RenderAlly : public Component {
public:
    Needed<AllyData> ally;
    Ref<ParticleEffect> mergeEffect;

    void MergeEffect();
    void ShowTier(int tier);  // the dress that he wears then

    FIELDS(RenderAlly, Component, ally, mergeEffect)
    OPERATIONS(RenderAlly, MergeEffect, ShowTier)

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    Ref<Animator> animator;
    Ref<FigureModel> figure;
};
