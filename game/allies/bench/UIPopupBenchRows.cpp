#include "game/allies/bench/UIPopupBenchRows.h"
#include "game/allies/roster/BenchManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(UIPopupBenchRows);

void UIPopupBenchRows::OnFirstFrame() {
    openPopupBenchRows->Register(this, &UIPopupBenchRows::Open);
    alliesTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    benchManager->OnPurchaseInfiniteRows.Register(this, [this] { if (IsOpen()) Close(); });
}

void UIPopupBenchRows::OnOpen() { PauseManager::PauseGame(GetObject(), true); }
void UIPopupBenchRows::OnClose() { PauseManager::PauseGame(GetObject(), false); }
