#include "game/ui/windows/LevelBreak.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"

REGISTER(LevelBreak);

void LevelBreak::Ask(const Handler<>& open) {
    if (HasInstance()) AddOnce(Instance()->waiting, open);
}

void LevelBreak::OnFirstFrame() { onGameplayStart->Register(this, &LevelBreak::OpenNext); }

/// A section that is open holds the battle: then it isn't playing.
bool LevelBreak::IsFree() const {
    return !inTutorial->GetValue() && !challengeMode->GetValue() && !anyWindowIsOpen->GetValue() && gameState->GetValue() == KV_GameState::Playing;
}

void LevelBreak::OpenNext() {
    while (!waiting.empty() && IsFree()) {
        Handler<> open = waiting.front();
        waiting.erase(waiting.begin());
        if (open.IsAlive()) open();
    }
}
