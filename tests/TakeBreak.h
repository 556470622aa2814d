// He closes what was open, and the next level begins: what waits for a break between two levels has its turn.
#pragma once
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

inline void TakeBreak(Application& game) {
    for (UIWindow* window : TheWorld().FindAll<UIWindow>()) if (window->IsOpen()) window->Close();
    LevelBreak::Instance()->SetEnabled(true);
    TheRun().onGameplayStart->Raise();
    game.Run(1.1);
}
