// Lets its object burn: once a fire weapon has set it alight, it takes damage in ticks until it is dead or gone.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/types.h"

class DamageController;
class EnemyTarget;

struct BurnEffectData {
    DamageOrigin Origin = DamageOrigin::Protagonist;
    LargeValue Damage;       // of one tick
    float TickInterval = 1;  // battle seconds
    float MultiplierDamageBoss = 1, MultiplierDamageEnemy = 1;
};

class BurnEffect : public Component {
public:
    Ref<SceneObject> effect;  // the flames

    void ActiveBurn(const BurnEffectData&);  // sets it alight; does nothing if a fire of the same or more damage burns already
    bool Active() const { return active; }

    FIELDS(BurnEffect, Component, effect)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { Stop(); }

private:
    void Stop();
    void Tick();

    Ref<EnemyTarget> enemyTarget;
    Ref<DamageController> damageController;
    BurnEffectData data;
    bool active = false;
    float contTick = 0;
};
