// Keeps the strength of all kinds of enemies at that of the current level.
#pragma once
#include "engine/object/Component.h"
#include "game/level/enemies/EnemyStats.h"

class EnemiesManager : public Component {
public:
    std::vector<Ref<EnemyStats>> enemyStats;

    FIELDS(EnemiesManager, Component, enemyStats)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -50; }

private:
    void UpdateValues();
};
