// Makes the player pay energy for the start of a level.
#pragma once
#include "game/core/state/KV_GameState.h"

class KV_Currency;

class KV_EnergyStartLevelCondition : public ConfigAsset {
public:
    Needed<KV_Currency> energy;
    Needed<KV_GameStateVariable> gameState;
    Needed<SharedVoidEvent> startGameplayRequest;

    /// Starts a level that waits in the Idle state. False only if the player can't pay: in any other state there is nothing to pay.
    bool Call(int energyRequired);
    bool TryStartWithEnergy(int energyRequired = 1) { return Call(energyRequired); }
    void StartWithEnergy(int energyRequired = 1) { Call(energyRequired); }
    bool CanPayEnergy(int energyRequired = 1) const;

    FIELDS(KV_EnergyStartLevelCondition, ConfigAsset, energy, gameState, startGameplayRequest)
    OPERATIONS(KV_EnergyStartLevelCondition, TryStartWithEnergy, StartWithEnergy)
};
