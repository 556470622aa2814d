#include "game/perks/units/BikerUnit.h"
#include "engine/figure/Animator.h"

REGISTER(BikerUnit);

void BikerUnit::OnWork(float battleSeconds) {
    auto* enemy = FindEnemy({.range = seekRange, .alongRoad = !hasDrawn});
    float gap = enemy ? WayTo(enemy->GetObject()).z : seekRange;
    if (!hasDrawn && gap > levelWithin) return Walk({0, 0, 1}, std::min(speed, gap / std::max(battleSeconds, 1e-4f)), battleSeconds);
    if (!hasDrawn) Draw(true);
    Stand({0, 0, 1}, battleSeconds);
    const float most = followSpeed * battleSeconds;
    if (enemy) GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, std::clamp(gap, -most, most)));
    if ((untilShot -= battleSeconds) > 0) return;
    untilShot = fireSeconds;
    if (enemy) Shoot(*enemy);
}

void BikerUnit::Draw(bool to) {
    hasDrawn = to;
    (to ? untilShot : untilHolstered) = drawSeconds;
    if (animator) animator->SetBool("Draw Weapon", to);
}

bool BikerUnit::IsCleared(float battleSeconds) {
    if (hasDrawn) Draw(false);
    if ((untilHolstered -= battleSeconds) <= 0) return PerkUnit::IsCleared(battleSeconds);
    Stand({0, 0, 1}, battleSeconds);
    return false;
}
