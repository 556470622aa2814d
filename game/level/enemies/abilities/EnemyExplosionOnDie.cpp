#include "game/level/enemies/abilities/EnemyExplosionOnDie.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/physics/Physics.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(EnemyExplosionOnDie);

void EnemyExplosionOnDie::OnCreate() {
    enemyController = Get<EnemyController>();
    figure = Get<FigureModel>();
    if (enemyController) enemyController->OnDie.Register(this, &EnemyExplosionOnDie::Explode);
}

void EnemyExplosionOnDie::OnEnable() {
    explosionDamage->Initialize();
    ShowBody(true);
}

void EnemyExplosionOnDie::ShowBody(bool isWhole) {
    explosion->SetActive(!isWhole);
    if (figure) figure->SetEnabled(isWhole);
}

void EnemyExplosionOnDie::Explode() {
    ShowBody(false);
    std::array<Ref<Collider>, 64> near;
    int enemies = 0;
    Physics::OverlapSphere(GetObject().GetPosition(), explosionRange, near, targetLayer);
    DamageInfo full(DamageOrigin::Zombie, explosionDamage->Value(), false);
    DamageInfo toEnemies(DamageOrigin::Zombie, explosionDamage->Value() * multiplierDamageEnemies, false);
    for (auto& body : near) {
        auto* receiver = body ? body->Get<DamageController>() : nullptr;  // one burst may set off the next
        if (!receiver || &receiver->GetObject() == &GetObject()) continue;
        bool isEnemy = receiver->GetObject().tag == "Enemy";
        if (!isEnemy || enemies++ < maxEnemyTargetsPerExplosion) receiver->HitDamage(isEnemy ? toEnemies : full);
    }
    auto helpers = TheBattle().allyUnits->View();  // a copy: the fallen leave the list. Helpers have no collider
    for (auto& helper : helpers)
        if (helper && glm::distance(helper->GetPosition(), GetObject().GetPosition()) <= explosionRange)
            if (auto* receiver = helper->Get<DamageController>()) receiver->HitDamage(full);
}
