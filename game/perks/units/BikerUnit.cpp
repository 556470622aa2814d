#include "game/perks/units/BikerUnit.h"

REGISTER(BikerUnit);

void BikerUnit::OnWork(float battleSeconds) {
    auto* enemy = FindEnemy({.range = seekRange});
    float gap = enemy ? WayTo(enemy->GetObject()).z : seekRange;
    if (gap > stopsBefore) {
        untilShot = drawSeconds;
        return Walk({0, 0, 1}, std::min(speed, (gap - stopsBefore) / std::max(battleSeconds, 1e-4f)), battleSeconds);
    }
    Stand({0, 0, 1}, battleSeconds);
    if ((untilShot -= battleSeconds) > 0) return;
    untilShot = fireSeconds;
    Shoot(*enemy);
}
