#include "game/perks/units/HelicopterUnit.h"
#include "game/perks/data/PerkSO.h"

REGISTER(HelicopterUnit);

/// Stays above its target until that is beaten, then looks for the next one ahead: enemies behind it are left to the hero.
void HelicopterUnit::OnWork(float battleSeconds) {
    if (!target || target->IsBeaten()) target = FindEnemy({.range = Cast().colliderSize, .behind = 0.1f});
    const float most = speed * battleSeconds, way = target ? WayTo(target->GetObject()).z : most;
    GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, std::clamp(way, -most, most)));
    if (!target || (sinceBurst += battleSeconds) < std::max(NumberOf(*Cast().data, fireBy), 0.05f)) return;
    sinceBurst = 0;
    Burst();
}

void HelicopterUnit::Burst() {
    ShowShot(*target);
    for (auto& enemy : Cast().EnemiesAround(GetObject().GetPosition() * Vector3(1, 0, 1)))
        if (enemy && !enemy->Died()) Hit(*enemy);
}
