#include "game/allies/screens/RenderAlly.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/shared/Hear.h"
#include "game/allies/data/AllyData.h"

REGISTER(RenderAlly);

void RenderAlly::OnCreate() {
    animator = GetInChildren<Animator>(true);
    figure = GetInChildren<FigureModel>(true);
    if (animator) animator->SetUnscaled(true);
}

void RenderAlly::OnEnable() {
    Listen(true);
    SetIdle();
}

void RenderAlly::Listen(bool isOn) {
    Hear(allyRenderMerge, isOn, this, &RenderAlly::MergeEffect);
    Hear(allyRenderDragging, isOn, this, &RenderAlly::SetDragging);
    Hear(allyRenderIdle, isOn, this, &RenderAlly::SetIdle);
}

void RenderAlly::SetIdle() {
    ShowHideWeapon(true);
    if (animator) {
        animator->SetBool("Draging", false);
        animator->SetTrigger("Idle");
    }
}

void RenderAlly::SetDragging() {
    ShowHideWeapon(false);
    if (animator) animator->SetBool("Draging", true);
}

void RenderAlly::MergeEffect() { if (mergeEffect) mergeEffect->Restart(); }

/// The figure's file says what it holds.
void RenderAlly::ShowHideWeapon(bool isShown) {
    if (!figure || !figure->GetShape()) return;
    for (auto& [joint, weapon] : figure->GetShape()->holds.entries) figure->Hold(joint, isShown ? weapon : "");
}

void RenderAlly::ShowTier(int tier) { if (figure) figure->SetLook(LookOfTier(tier)); }
