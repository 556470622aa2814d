// The next level begins, long after whatever came last: what waits for a break between two levels has its turn.
#pragma once
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/ui/windows/LevelBreak.h"

inline void TakeBreak(Application& game) {
    LevelBreak::Instance()->comesFrom = LevelBreak::Instance()->wantsFrom = 0;
    TheRun().onGameplayStart->Raise();
    game.Run(1.1);
}
