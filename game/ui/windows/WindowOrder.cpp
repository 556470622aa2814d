#include "game/ui/windows/WindowOrder.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(OpenUIOrderManager);
REGISTER(SetButtonInteractable);

void OpenUIOrderManager::OnFirstFrame() { TheRun().afterLoadingLevel->Register(this, &OpenUIOrderManager::OnLevelLoaded); }

/// Once for each time that the game opens.
void OpenUIOrderManager::OnLevelLoaded() {
    if (std::exchange(hasBegun, true)) return;
    for (auto& row : ArrayOrdered) {
        if (!row.Window || !row.CanOpen()) continue;
        row.Window->SetHasToOpen(true);
        orderedWindows.push_back(row.Window);
    }
    TheInterface().windowsAreDue->SetValue(!orderedWindows.empty());
    if (!orderedWindows.empty()) opening = StartRoutine(OpenAll());
}

bool OpenUIOrderManager::IsFree() const {
    bool isHeld = TheBattle().inTutorial->GetValue() || TheBattle().challengeMode->GetValue();
    return !isHeld && TheRun().IsPlaying();
}

Routine OpenUIOrderManager::OpenAll() {
    for (std::size_t i = 0; i < orderedWindows.size(); ++i) {
        do {  // a hint that ends leaves him time to tap what it showed
            co_await Until([this] { return IsFree(); });
            co_await RealSeconds{delay};
        } while (!IsFree());
        if (!orderedWindows[i] || !orderedWindows[i]->HasToOpen()) continue;  // somebody has opened it meanwhile
        current = orderedWindows[i];
        current->Open();
        co_await Until([this] { return !current || !current->IsOpen(); });
        current = nullptr;
    }
    Finish();
}

void OpenUIOrderManager::Finish() {
    orderedWindows.clear();
    TheInterface().windowsAreDue->SetValue(false);
    OnFinish.Raise();
}

void OpenUIOrderManager::Stop() {
    StopRoutine(opening);
    if (auto open = std::exchange(current, nullptr)) open->Close();
    Finish();
}

void SetButtonInteractable::OnEnable() { Get<Button>()->SetInteractable(variable->GetValue() == targetValue); }
