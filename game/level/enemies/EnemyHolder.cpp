#include "game/level/enemies/EnemyHolder.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(EnemyHolder);

void EnemyHolder::OnCreate() {
    if (auto* own = Get<EnemyController>()) own->OnDie.Register(this, &EnemyHolder::LetGo);
}
void EnemyHolder::AddHold(EnemyController& enemy) {
    AddOnce(holdingEnemies, Ref<EnemyController>(&enemy));
}
void EnemyHolder::RemoveHold(EnemyController& enemy) { std::erase(holdingEnemies, Ref<EnemyController>(&enemy)); }
