// Shows the money that enemies have dropped in this level, beside the award when the level is won. The wallet has it already.
#pragma once
#include "engine/object/Component.h"

class Label;

class LevelLoot : public Component {
public:
    Needed<Label> amount;
    Needed<SceneObject> tile;  // hidden if no money was dropped

    FIELDS(LevelLoot, Component, amount, tile)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    double sum = 0;
};
