// A level that waits for the player begins when he pays energy for it.
#pragma once
#include "game/core/state/KV_GameState.h"

class KV_Currency;

class KV_EnergyStartLevelCondition : public ConfigAsset {
public:
    Needed<KV_Currency> energy;
    Needed<KV_GameStateVariable> gameState;
    Needed<SharedVoidEvent> startGameplayRequest;

    /// False only when the player can't pay. In any other phase than Idle there is nothing to start.
    bool Call(int energyRequired);
    bool TryStartWithEnergy(int energyRequired = 1) { return Call(energyRequired); }
    void StartWithEnergy(int energyRequired = 1) { Call(energyRequired); }
    bool CanPayEnergy(int energyRequired = 1) const;

    FIELDS(KV_EnergyStartLevelCondition, ConfigAsset, energy, gameState, startGameplayRequest)
    OPERATIONS(KV_EnergyStartLevelCondition, TryStartWithEnergy, StartWithEnergy)
};
