#include "game/level/speed/InputConfiguration.h"
#include "engine/data/Registry.h"
#include "game/economy/boosts/Speed2XBoost.h"

REGISTER(InputConfiguration);

void InputConfiguration::Initialize() {
    speedOne = false;
    SetIfSet(normalSpeed, NormalSpeed);
    SpeedVariable->SetValue(NormalSpeed);
    // A new battle scene initialises once more.
    auto listen = [this](auto& event) {
        event.Unregister(this, &InputConfiguration::UpdateSpeed);
        event.Register(this, &InputConfiguration::UpdateSpeed);
    };
    if (speedBoost) listen(speedBoost->OnStart), listen(speedBoost->OnCompleted), listen(speedBoost->OnChangePause);
    listen(playerAttacking->onChange);
}

void InputConfiguration::UpdateSpeed() {
    if (speedOne) return;
    bool isFighting = playerAttacking->GetValue(), isFast = InputModeVariable->GetValue() != InputMode::Automatic;
    float speed = isFighting ? (isFast ? FastSpeedCombat : NormalSpeedCombat) : (isFast ? FastSpeed : NormalSpeed);
    SpeedVariable->SetValue(speed);
    if (speedBoost && speedBoost->BoostOn()) SpeedVariable->SetValue(speed * 2);
}

void InputConfiguration::SetSpeedOne(bool isPinned) {
    speedOne = isPinned;
    if (isPinned) SpeedVariable->SetValue(1);
    else UpdateSpeed();
}
