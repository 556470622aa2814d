#include "game/allies/bench/UIPopupBenchRows.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIPopupBenchRows);

void UIPopupBenchRows::OnFirstFrame() {
    TheAllies().openPopupBenchRows->Register(this, &UIPopupBenchRows::Open);
    alliesTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    TheAllies().bench->OnAddRow.Register(this, [this] { ShowSeats(); seats->Get<KV_UtilityAnimations>()->Punch(); });
    TheAllies().bench->OnPurchaseInfiniteRows.Register(this, [this] { if (IsOpen()) Close(); });
}

void UIPopupBenchRows::ShowSeats() { seats->SetText(fmt::format("{}/{}", TheRoster().AlliesStorage().size(), TheAllies().bench->AmountSlots())); }
