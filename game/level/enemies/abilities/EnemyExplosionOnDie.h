// Lets an enemy burst when it dies, which hurts everybody around it; other enemies are hurt less than the hero.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"

class EnemyController;
class EnemyStatConfigurationData;
class FigureModel;

class EnemyExplosionOnDie : public Component {
public:
    Needed<EnemyStatConfigurationData> explosionDamage;
    float explosionRange = 3;
    LayerMask targetLayer;
    float multiplierDamageEnemies = 0.5f;
    int maxEnemyTargetsPerExplosion = 32;
    Needed<SceneObject> explosion;  // shown in place of the body

    FIELDS(EnemyExplosionOnDie, Component, explosionDamage, explosionRange, targetLayer, multiplierDamageEnemies,
           maxEnemyTargetsPerExplosion, explosion)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { ShowBody(true); }

private:
    void Explode();
    void ShowBody(bool isWhole);

    Ref<EnemyController> enemyController;
    Ref<FigureModel> figure;
};
