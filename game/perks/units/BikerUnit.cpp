#include "game/perks/units/BikerUnit.h"
#include "engine/figure/Animator.h"

REGISTER(BikerUnit);

void BikerUnit::OnWork(float battleSeconds) {
    auto* enemy = FindEnemy({.range = seekRange});
    float gap = enemy ? std::max(0.f, WayTo(enemy->GetObject()).z - stopsBefore) : seekRange;
    if (!hasDrawn && gap > 0) return Walk({0, 0, 1}, std::min(speed, gap / std::max(battleSeconds, 1e-4f)), battleSeconds);
    if (!hasDrawn) Draw(true);
    Stand({0, 0, 1}, battleSeconds);
    if (enemy) GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, std::min(gap, followSpeed * battleSeconds)));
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
