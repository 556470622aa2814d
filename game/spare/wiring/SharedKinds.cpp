// Types of shared values and events that no content uses yet.
#include "engine/data/Registry.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/spare/wiring/SharedKinds.h"

// Template instances are registered under a plain name of their own; the ordinary class at the end
// needs only REGISTER.
REGISTER_AS(SharedConstant<LargeValue>, ConstantLargeValue);
REGISTER_AS(SharedEvent<LargeValue>, SharedLargeValueEvent);
REGISTER_AS(SharedEvent<KV_GameState>, KV_GameStateEvent);
REGISTER_AS(SharedVariableInstance<KV_GameState>, KV_GameStateVariableInstancer);
REGISTER_AS(SharedEventInstance<KV_GameState>, KV_GameStateEventInstancer);
REGISTER_AS(KV_SimpleSharedListener<KV_GameState>, KV_GameStateEventReferenceListener);
// The payload is a single value, so two states travel together as one pair.
REGISTER_AS(SharedEvent<KV_GameStatePair>, KV_GameStatePairEvent);
REGISTER(KV_SimpleCurrencyTransactionListener);
