#include "game/allies/screens/RenderAlly.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "game/allies/data/AllyData.h"

REGISTER(RenderAlly);

void RenderAlly::OnCreate() {
    animator = GetInChildren<Animator>(true);
    figure = GetInChildren<FigureModel>(true);
    if (animator) animator->SetUnscaled(true);
}

void RenderAlly::OnEnable() { if (animator) animator->SetTrigger("Idle"); }
void RenderAlly::MergeEffect() { if (mergeEffect) mergeEffect->Restart(); }
void RenderAlly::ShowTier(int tier) { if (figure) figure->SetLook(LookOfTier(tier)); }
