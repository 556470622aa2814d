#include "game/ui/windows/OpenUIOrderManager.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(OpenUIOrderManager);

void OpenUIOrderManager::OnFirstFrame() { TheRun().afterLoadingLevel->Register(this, &OpenUIOrderManager::OnLevelLoaded); }

/// Asks for the windows once for each start of the game. One that something else opens before its turn doesn't open again.
void OpenUIOrderManager::OnLevelLoaded() {
    TheRun().afterLoadingLevel->Unregister(this, &OpenUIOrderManager::OnLevelLoaded);
    for (auto& row : ArrayOrdered) {
        if (!row.CanOpen()) continue;
        auto wasOpened = std::make_shared<bool>();
        row.Window->OnOpenEvent.Register(this, [wasOpened] { *wasOpened = true; });
        LevelBreak::Ask(Occasion::Greeting, Moment::Free, {row.Window.Get(), [window = row.Window, wasOpened] { if (!*wasOpened) window->Open(); }});
    }
}
