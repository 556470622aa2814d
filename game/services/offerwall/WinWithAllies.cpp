#include "game/services/offerwall/WinWithAllies.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"

REGISTER(WinWithAllies);

void WinWithAllies::OnFirstFrame() {
    TheRun().onLevelWin->Register(this, [this] {
        if (std::ranges::any_of(TheAllies().roster->AlliesSlot(), [](auto& ally) { return bool(ally); })) onWinWithAllies->Raise();
    });
}
