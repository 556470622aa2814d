#include "game/level/speed/InputConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/shared/Hear.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(InputConfiguration);

void InputConfiguration::Initialize() {
    speedOne = false;
    normalBattleSpeed->SetValue(NormalSpeed);
    TheBattle().battleSpeed->SetValue(NormalSpeed);
    // Initialize() runs again for each new battle scene; Hear() never registers twice.
    auto listen = [this](auto& event) { Hear(event, true, this, &InputConfiguration::UpdateSpeed); };
    if (speed2XBoost) {
        listen(speed2XBoost->OnStart);
        listen(speed2XBoost->OnCompleted);
        listen(speed2XBoost->OnChangePause);
    }
    listen(TheBattle().playerAttacking->onChange);
}

void InputConfiguration::UpdateSpeed() {
    if (speedOne) return;
    bool isFighting = TheBattle().playerAttacking->GetValue(), isFast = TheBattle().inputMode->GetValue() != InputMode::Automatic;
    float speed = isFighting ? (isFast ? FastSpeedCombat : NormalSpeedCombat) : (isFast ? FastSpeed : NormalSpeed);
    if (speed2XBoost && speed2XBoost->BoostOn()) speed *= 2;
    TheBattle().battleSpeed->SetValue(speed);
}

void InputConfiguration::SetSpeedOne(bool isPinned) {
    speedOne = isPinned;
    if (isPinned) TheBattle().battleSpeed->SetValue(1);
    else UpdateSpeed();
}
