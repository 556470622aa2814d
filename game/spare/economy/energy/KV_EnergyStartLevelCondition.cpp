/*
 * Charges energy for the start of a level, but only while the game is Idle; in other states both
 * methods agree without a payment. Call raises startGameplayRequest only after the payment has
 * succeeded.
 */
#include "game/spare/economy/energy/KV_EnergyStartLevelCondition.h"
#include "game/core/economy/KV_Currency.h"
#include <cmath>

REGISTER(KV_EnergyStartLevelCondition);

bool KV_EnergyStartLevelCondition::Call(int energyRequired) {
    if (gameState->GetValue() != KV_GameState::Idle) return true;
    if (!energy->Pay(energyRequired)) return false;
    startGameplayRequest->Raise();
    return true;
}

bool KV_EnergyStartLevelCondition::CanPayEnergy(int energyRequired) const {
    return gameState->GetValue() != KV_GameState::Idle || std::nearbyint(energy->Value()) >= energyRequired;
}
