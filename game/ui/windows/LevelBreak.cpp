#include "game/ui/windows/LevelBreak.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/WhatFor.h"

REGISTER(LevelBreak);

void LevelBreak::Ask(Occasion occasion, const Handler<>& open) {
    if (!HasInstance()) return;
    auto& waiting = Instance()->waiting;
    std::erase_if(waiting, [](auto& one) { return !one.open.IsAlive(); });
    if (Contains(waiting, Waiting{occasion, open})) return;
    waiting.insert(std::ranges::upper_bound(waiting, occasion, {}, &Waiting::occasion), {occasion, open});
}

void LevelBreak::OnFirstFrame() {
    TheRun().onGameplayStart->Register(this, [this] { StartRoutine(OpenAll()); });
}

/// A section that is open holds the battle: then it isn't playing.
bool LevelBreak::IsFree() {
    return !TheBattle().inTutorial->GetValue() && !TheBattle().challengeMode->GetValue() && !TheInterface().anyWindowIsOpen->GetValue() && TheRun().IsPlaying();
}

/// Whoever reads what something new is for isn't sold anything meanwhile.
bool LevelBreak::HasNext() const { return !waiting.empty() && (waiting.front().occasion < Occasion::Help || !WhatFor::IsBeingRead()); }

Routine LevelBreak::OpenAll() {
    constexpr double fade = 0.3;  // of the one before
    co_await RealSeconds{delay};
    if (!IsEnabled() || TheInterface().windowsAreDue->GetValue()) co_return;  // at the first level there may be others, who go first
    TheInterface().windowsAreDue->SetValue(true);
    for (; IsFree() && HasNext(); co_await RealSeconds{fade}) {
        Waiting next = waiting.front();
        waiting.erase(waiting.begin());
        Log::Info("[LevelBreak] {} comes by itself", EnumName(next.occasion));
        if (next.open.IsAlive()) next.open();
        co_await Until([] { return !TheInterface().anyWindowIsOpen->GetValue(); });
    }
    TheInterface().windowsAreDue->SetValue(false);
}
