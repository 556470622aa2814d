// Sets the strength of all kinds of enemies, their EnemyStats, to that of each new level.
#pragma once
#include "engine/object/Component.h"

class EnemiesManager : public Component {
public:
    FIELDS(EnemiesManager, Component)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -50; }

private:
    void UpdateValues();
};
