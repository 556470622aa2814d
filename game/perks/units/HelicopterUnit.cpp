#include "game/perks/units/HelicopterUnit.h"
#include "game/perks/data/PerkSO.h"

REGISTER(HelicopterUnit);

void HelicopterUnit::OnWork(float battleSeconds) {
    auto* enemy = FindEnemy({.range = seekRange, .behind = seekBehind});
    if (!enemy) return Patrol(battleSeconds);
    float gap = std::max(0.f, WayTo(enemy->GetObject()).z), step = std::min(gap, speed * battleSeconds);
    GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, step));
    if ((sinceBurst += battleSeconds) < std::max(NumberOf(*Cast().data, fireBy), 0.05f)) return;
    sinceBurst = 0;
    Burst(*enemy);
}

void HelicopterUnit::Burst(EnemyTarget& first) {
    ShowShot(first);
    for (auto& enemy : Cast().EnemiesAround(first.GetObject().GetPosition()))
        if (enemy && !enemy->Died()) Hit(*enemy);
}
