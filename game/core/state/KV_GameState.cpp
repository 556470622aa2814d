/*
 * Registers the shared variable for the phase under its alias, KV_GameStateVariable.
 */
#include "game/core/state/KV_GameState.h"
#include "engine/data/Registry.h"

REGISTER_AS(SharedVariable<KV_GameState>, KV_GameStateVariable);
