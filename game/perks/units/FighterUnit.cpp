#include "game/perks/units/FighterUnit.h"
#include "engine/physics/Collider.h"
#include "game/perks/data/PerkSO.h"

REGISTER(FighterUnit);

void FighterUnit::OnSetup() {
    PerkUnit::OnSetup();
    if (float own = NumberOf(*Cast().data, strikeBy); own > 0) strikeSeconds = std::max(own, 0.05f);
    if (!isHasty) sinceStrike = 0;
}

void FighterUnit::OnWork(float battleSeconds) {
    if (std::exchange(isClose, false) || isHasty) sinceStrike += battleSeconds;
    if (isStriking && sinceStrike >= hitDelay) Land();
    if (!isStriking) target = IsLeftBehind() ? nullptr : FindEnemy({.range = seekRange});
    if (!target) return Patrol(battleSeconds);
    Vector3 way = WayTo(target->GetObject());
    if (!isStriking && !IsInReach(*target, 0)) return Walk(way, speed, battleSeconds);
    isClose = true;
    Stand(way, battleSeconds);
    if (isStriking || sinceStrike < strikeSeconds) return;
    isStriking = true;
    sinceStrike = 0;
    ShowShot(*target);
}

void FighterUnit::Land() {
    isStriking = false;
    if (target && !target->Died() && IsInReach(*target, 0.4f)) Hit(*target);
}

bool FighterUnit::IsInReach(const EnemyTarget& enemy, float slack) const {
    auto* body = enemy.Get<Collider>();
    return glm::length(WayTo(enemy.GetObject())) <= reach + slack + (body ? body->GetShape().radius : 0.4f);
}
