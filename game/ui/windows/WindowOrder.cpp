#include "game/ui/windows/WindowOrder.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(OpenUIOrderManager);

void WindowOrder::StartWindowSequence() {
    routines.StopAll();
    routines.Start(OpenAll());
}

void WindowOrder::Stop() {
    routines.StopAll();
    if (current && current->IsOpen()) current->Close();
    OnFinish.Raise();
}

/// Nothing comes over a lesson, a challenge or the end of a level.
static bool MayOpen() { return TheRun().IsPlaying() && !TheBattle().inTutorial->GetValue() && !TheBattle().challengeMode->GetValue(); }

Routine WindowOrder::OpenAll() {
    for (auto& window : orderedWindows) {
        do {
            co_await Until(MayOpen);
            co_await RealSeconds{delay};
        } while (!MayOpen());
        if (!window || !window->HasToOpen()) continue;  // somebody has opened it before
        current = window;
        window->Open();
        co_await Until([this] { return !current || !current->IsOpen(); });
    }
    OnFinish.Raise();
}

void OpenUIOrderManager::OnFirstFrame() {
    TheRun().afterLoadingLevel->Register(this, &OpenUIOrderManager::OnLevelLoaded);
    order.OnFinish.Register(this, [] { TheInterface().windowsAreDue->SetValue(false); });
}

/// Once for each time that the game opens.
void OpenUIOrderManager::OnLevelLoaded() {
    TheRun().afterLoadingLevel->Unregister(this, &OpenUIOrderManager::OnLevelLoaded);
    for (auto& row : ArrayOrdered) {
        if (!row.Window || !row.CanOpen()) continue;
        row.Window->SetHasToOpen(true);
        order.orderedWindows.push_back(row.Window);
    }
    if (order.orderedWindows.empty()) return;
    TheInterface().windowsAreDue->SetValue(true);
    order.delay = delay;
    order.StartWindowSequence();
}
