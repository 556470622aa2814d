#include "game/level/run/LevelRepeater.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"

REGISTER(LevelRepeater);

void LevelRepeater::OnFirstFrame() {
    auto goOn = [this](auto& after, auto& request) {
        after->Register(this, [this, request] { After(this, seconds, Clock::Real, [request] { request->Raise(); }); });
    };
    goOn(onLevelWin, requestNextLevel);
    goOn(onLevelLose, requestRestartLevel);
}
