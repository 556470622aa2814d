#include "game/allies/data/LoadAllies.h"
#include "engine/time/Tween.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"

REGISTER(LoadAllies);

void LoadAllies::OnFirstFrame() {
    auto& allies = TheRoster().Allies();
    missing = int(allies.size());
    for (auto& ally : allies) {
        ally->OnLoadAssets.Register(this, &LoadAllies::OnLoad);
        ally->LoadAssets();
    }
    After(this, maxWaitTime, Clock::Real, [this] { SetIfSet(boolVariableInstancer, true); });
}
