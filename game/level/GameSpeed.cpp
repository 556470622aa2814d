#include "game/level/GameSpeed.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/level/BattleBoard.h"

REGISTER(GameSpeed);

void GameSpeed::SetValue(float to, bool) {
    SharedVariable<float>::SetValue(to, true);
    battleSpeedChanged->Raise(to);
}

float BattleDelta() { return BattleDelta(TheBattle().battleSpeed); }
float BattleDelta(const Ref<GameSpeed>& speed) { return Time::Delta() * (speed ? speed->GetValue() : 1); }
