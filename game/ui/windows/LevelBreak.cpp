#include "game/ui/windows/LevelBreak.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Time.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(LevelBreak);

void LevelBreak::Ask(const Handler<>& open) {
    if (HasInstance()) AddOnce(Instance()->waiting, open);
}
void LevelBreak::AskToSell(const Handler<>& open) {
    if (HasInstance()) AddOnce(Instance()->sellers, open);
}

void LevelBreak::OnFirstFrame() { TheRun().onGameplayStart->Register(this, &LevelBreak::OnGameplayStart); }

/// A section that is open holds the battle: then it isn't playing.
bool LevelBreak::IsFree() const {
    return !TheBattle().inTutorial->GetValue() && !TheBattle().challengeMode->GetValue() && !TheInterface().anyWindowIsOpen->GetValue() && TheRun().IsPlaying();
}

void LevelBreak::OnGameplayStart() {
    OpenNext(waiting);
    if (!IsFree() || Time::Unscaled() < sellsFrom) return;
    OpenNext(sellers);
    if (!IsFree()) sellsFrom = float(Time::Unscaled()) + secondsBetweenSales;
}

void LevelBreak::OpenNext(std::vector<Handler<>>& row) {
    while (!row.empty() && IsFree()) {
        Handler<> open = row.front();
        row.erase(row.begin());
        if (open.IsAlive()) open();
    }
}
