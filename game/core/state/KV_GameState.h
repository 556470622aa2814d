// The phase of the game as a shared variable, which any class can read and listen to: TheRun().gameState.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/types.h"

using KV_GameStateVariable = SharedVariable<KV_GameState>;
