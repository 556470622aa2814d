// On an enemy that others can push on from behind, so that it runs faster.
#pragma once
#include "engine/object/Component.h"

class EnemyController;

class EnemyHolder : public Component {
public:
    int undeadsToPush = 10;
    float increaseSpeed = 0.5f;

    void AddHold(EnemyController&);
    void RemoveHold(EnemyController&);
    bool IsBeingPushed() const { return int(holdingEnemies.size()) >= undeadsToPush; }

    FIELDS(EnemyHolder, Component, undeadsToPush, increaseSpeed)

protected:
    void OnCreate() override;

private:
    void LetGo() { holdingEnemies.clear(); }
    std::vector<Ref<EnemyController>> holdingEnemies;
};
