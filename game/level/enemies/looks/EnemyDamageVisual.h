// Shows on an enemy how badly it is hurt.
#pragma once
#include "engine/object/Component.h"

class EnemyController;
class FigureModel;

class EnemyDamageVisual : public Component {
public:
    FIELDS(EnemyDamageVisual, Component)

protected:
    void OnFirstFrame() override;
    void OnDisable() override;

private:
    void Show();

    Ref<EnemyController> enemyController;
    Ref<FigureModel> figure;
};
