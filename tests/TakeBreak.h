// Closes the open windows and begins the next level, so that whatever waits for a LevelBreak may open.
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
