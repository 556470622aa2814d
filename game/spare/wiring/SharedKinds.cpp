// Kinds of shared values and events that no content has yet.
#include "engine/data/Registry.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/core/state/KV_GameState.h"

REGISTER_AS(SharedConstant<LargeValue>, ConstantLargeValue);
REGISTER_AS(SharedEvent<LargeValue>, SharedLargeValueEvent);
REGISTER_AS(SharedEvent<KV_GameState>, KV_GameStateEvent);
