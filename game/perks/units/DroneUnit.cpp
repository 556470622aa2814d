#include "game/perks/units/DroneUnit.h"
#include "engine/effect/ParticleEffect.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/perks/data/PerkSO.h"

REGISTER(DroneUnit);

/// Takes the field at once, so that it can be shot down while it still flies in.
void DroneUnit::OnSetup() {
    PerkUnit::OnSetup();
    TakeTheField();
}

void DroneUnit::OnWork(float battleSeconds) {
    sinceShot += battleSeconds;
    auto* enemy = FindEnemy({.range = seekRange});
    if (!enemy) return Walk({0, 0, 1}, speed, battleSeconds);
    KeepOff(*enemy, battleSeconds);
    if (sinceShot < std::max(Cast().data->otherValueB, 0.05f)) return;
    sinceShot = 0;
    Shoot(*enemy);
}

/// Flies up to the enemy until standOff, and backs off if he comes nearer: slowly, else it would shake between enemies on all sides.
void DroneUnit::KeepOff(const EnemyTarget& enemy, float battleSeconds) {
    const Vector3 way = WayTo(enemy.GetObject());
    const float distance = glm::length(way), most = speed * battleSeconds;
    if (distance > 0.01f) GetObject().SetPosition(GetObject().GetPosition() + way / distance * std::clamp(distance - standOff, -most / 4, most));
    Stand(way, battleSeconds);
}

bool DroneUnit::IsCleared(float battleSeconds) {
    if (!IsDown()) return PerkUnit::IsCleared(battleSeconds);
    Vector3 at = GetObject().GetPosition();
    GetObject().SetPosition({at.x, std::max(crashHeight, at.y - fallSpeed * battleSeconds), at.z});
    if (at.y <= crashHeight && !hasCrashed && (untilBurst -= battleSeconds) <= 0) Crash();
    return hasCrashed && PerkUnit::IsCleared(battleSeconds);
}

void DroneUnit::Crash() {
    hasCrashed = true;
    Vector3 here = GetObject().GetPosition();
    ParticleEffect::Show(crashEffect, here);
    KV_AudioHelper::Play(SFX_Boom);
    float range = std::max(Cast().data->otherValueD, 0.1f);
    for (auto& enemy : PerkAreaQuery::QueryEnemies(PerkColliderShape::Cylinder, Cast().enemyMask, here, {}, here, range))
        if (enemy && !enemy->Died()) Hit(*enemy, DamageBy(PerkNumber::OtherC));
}
