// What those who fell in this level left behind: shown beside the award when it is won. The wallet has it already.
#pragma once
#include "game/core/economy/KV_DropSpawnData.h"

class Label;

class LevelLoot : public Component {
public:
    Needed<KV_DropSpawnDataEvent> drops;
    Needed<SharedVoidEvent> levelBegins, levelWon;
    Needed<Label> amount;
    Needed<SceneObject> tile;  // only there when it has something to show

    FIELDS(LevelLoot, Component, drops, levelBegins, levelWon, amount, tile)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    double sum = 0;
    bool isOver = false;
};
