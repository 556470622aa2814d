#include "game/ui/windows/WindowOrder.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "game/core/RunBoard.h"

REGISTER(OpenUIOrderManager);

void OpenUIOrderManager::OnFirstFrame() { TheRun().afterLoadingLevel->Register(this, &OpenUIOrderManager::OnLevelLoaded); }

/// Once for each time that the game opens.
void OpenUIOrderManager::OnLevelLoaded() {
    TheRun().afterLoadingLevel->Unregister(this, &OpenUIOrderManager::OnLevelLoaded);
    for (auto& row : ArrayOrdered) {
        if (!row.Window || !row.CanOpen()) continue;
        row.Window->SetHasToOpen(true);
        LevelBreak::Ask(row.occasion, {row.Window.Get(), [window = row.Window.Get()] { if (window->HasToOpen()) window->Open(); }});
    }
}
