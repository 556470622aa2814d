#include "game/sidegames/train/TD_ProjectileMovement.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/sidegames/train/TD_EnemyController.h"
#include "game/sidegames/train/TD_SpawnManager.h"

REGISTER(TD_ProjectileMovement);

void TD_ProjectileMovement::Configure(const TD_SpawnManager& whom, float strength) {
    horde = &whom;
    damage = strength;
    contLife = 0;
}

void TD_ProjectileMovement::OnFrame() {
    if (!horde) return;
    float seconds = Time::UnscaledDelta();
    Vector3 from = GetObject().GetPosition(), to = from + GetObject().GetAhead() * speed * seconds;
    GetObject().SetPosition(to);
    TD_EnemyController* hit = horde->FindOnWay(from, to, radiusCollision);
    if (hit) hit->HitDamage(damage);
    if (hit || (contLife += seconds) > lifeTime) GetObject().SetActive(false);
}
