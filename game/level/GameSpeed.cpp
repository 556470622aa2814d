#include "game/level/GameSpeed.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"
#include "engine/time/GameClock.h"

REGISTER(GameSpeed);

void GameSpeed::SetValue(float to, bool) {
    SharedVariable<float>::SetValue(to, true);
    Statics<GameClock>().SetPace(to);
    battleSpeedChanged->Raise(to);
}

float BattleDelta() { return Time::Delta() * Statics<GameClock>().GetPace(); }
float BattleDelta(const Ref<GameSpeed>& speed) { return speed ? BattleDelta() : Time::Delta(); }
