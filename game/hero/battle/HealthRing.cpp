#include "game/hero/battle/HealthRing.h"
#include "engine/data/Registry.h"
#include "engine/effect/LineEffect.h"
#include "engine/time/Time.h"
#include "engine/ui/world/WorldBar.h"
#include "engine/view/View.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/level/display/UIHealthBar.h"

REGISTER(HealthRing);

/// Draws that share of a circle around `middle`, an angle in radians: 0 is ahead of the hero, pi on the camera's side.
static void DrawArc(LineEffect& line, float middle, float share, float radius) {
    constexpr int pieces = 28;
    line.SetPointCount(share > 0 ? pieces + 1 : 0);
    for (int i = 0; share > 0 && i <= pieces; ++i) {
        const float turn = middle + glm::two_pi<float>() * share * (float(i) / pieces - 0.5f);
        line.SetPoint(i, {radius * std::sin(turn), 0.06f, radius * std::cos(turn)});
    }
}

void HealthRing::FeelLoss(float share) {
    sinceLoss += Time::Delta();
    sinceHurt += Time::Delta();
    if (share < lastShare) sinceLoss = 0;
    if (share < 1) sinceHurt = 0;
    lastShare = share;
}

void HealthRing::OnAfterFrame() {
    auto bar = health->HealthBar();
    WorldBar* shown = bar ? bar->GetShown() : nullptr;
    if (!shown || !View::Get()) return;
    const bool isFighting = shown->IsEnabled();  // else the ring only marks his place
    const float share = isFighting ? std::clamp(shown->share, 0.f, 1.f) : 1;
    FeelLoss(share);
    constexpr float isLow = 0.3f, restsAfter = 1, restSeconds = 0.5f, flashSeconds = 0.25f, front = glm::pi<float>();
    const float rest = isFighting ? std::clamp((sinceHurt - restsAfter) / restSeconds, 0.f, 1.f) : 1;
    const float flash = std::max(0.f, 1 - sinceLoss / flashSeconds);
    const float beat = share < isLow ? 0.5f + 0.5f * std::sin(float(Time::Scaled()) * 9) : 0;
    shown->alpha = 1 - rest;
    left->lineColor = Mix(share < isLow ? danger : hurt, calm, rest);
    left->glow = 0.1f + 0.5f * rest;
    left->width = width * (1 + 0.5f * (1 - rest) + 0.6f * beat);
    lost->lineColor = Mix({0.1f, 0.06f, 0.08f, 0.7f}, {1, 0.95f, 0.85f, 1}, flash);
    lost->width = width * (1.2f + flash);
    DrawArc(*left, front, share, radius);
    DrawArc(*lost, 0, 1 - share, radius);
    DrawArc(*shield, front, shown->shield, radius * 1.25f);
}
