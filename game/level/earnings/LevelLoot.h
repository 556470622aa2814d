// The money that enemies have dropped in this level, shown beside the award when it is won. The wallet has it already.
#pragma once
#include "engine/object/Component.h"

class Label;

class LevelLoot : public Component {
public:
    Needed<Label> amount;
    Needed<SceneObject> tile;  // only there when it has something to show

    FIELDS(LevelLoot, Component, amount, tile)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    double sum = 0;
};
