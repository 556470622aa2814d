// Keeps the strength of all kinds of enemies at that of the current level.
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
