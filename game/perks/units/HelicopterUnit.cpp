#include "game/perks/units/HelicopterUnit.h"
#include "game/perks/data/PerkSO.h"

REGISTER(HelicopterUnit);

void HelicopterUnit::OnWork(float battleSeconds) {
    auto* enemy = FindEnemy({.range = seekRange, .behind = seekBehind});
    if (!enemy) return Patrol(battleSeconds);
    float gap = WayTo(enemy->GetObject()).z;
    if (gap > 0) Walk({0, 0, 1}, std::min(speed, gap / std::max(battleSeconds, 1e-4f)), battleSeconds);
    else Stand({0, 0, 1}, battleSeconds);
    if ((sinceBurst += battleSeconds) < std::max(NumberOf(*Cast().data, fireBy), 0.05f)) return;
    sinceBurst = 0;
    Burst(*enemy);
}

void HelicopterUnit::Burst(EnemyTarget& first) {
    ShowShot(first);
    for (auto& enemy : Cast().EnemiesAround(first.GetObject().GetPosition()))
        if (enemy && !enemy->Died()) Hit(*enemy);
}
