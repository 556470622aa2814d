/*
 * Opens the windows that are due, in a routine. After the first level has loaded,
 * OpenUIOrderManager marks the windows whose condition holds and hands them to its WindowOrder,
 * which raises OnFinish after the last; that sets windowsAreDue back to false.
 */
#include "game/ui/windows/WindowOrder.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(OpenUIOrderManager);

void WindowOrder::StartWindowSequence() {
    routines.StopAll();
    routines.Start(OpenAll());
}

void WindowOrder::Stop() {
    // The routine ends first; otherwise closing the current window would let it go on to the next.
    routines.StopAll();
    if (current && current->IsOpen()) current->Close();
    OnFinish.Raise();
}

Routine WindowOrder::OpenAll() {
    for (auto& window : orderedWindows) {
        // LevelBreak must still be free after the delay. If it isn't, both the wait and the delay
        // begin again.
        do {
            co_await Until(LevelBreak::IsFree);
            co_await RealSeconds{delay};
        } while (!LevelBreak::IsFree());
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
