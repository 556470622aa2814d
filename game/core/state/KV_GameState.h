// The phase that a run of the game is in. It lives in an asset, so that everybody can watch it.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/types.h"

using KV_GameStateVariable = SharedVariable<KV_GameState>;
