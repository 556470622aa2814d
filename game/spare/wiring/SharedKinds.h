// Types of shared values and events that no content uses yet: for game states, and for payments with a currency.
#pragma once
#include "game/core/economy/KV_CurrencyTransactionEvent.h"
#include "game/core/events/KV_SimpleSharedListener.h"
#include "game/core/state/KV_GameState.h"
#include "game/spare/wiring/KV_SharedEventReference.h"

using KV_GameStateEventReference = KV_SharedEventReference<KV_GameState>;
using KV_GameStateWiredEvent = CallList<KV_GameState>;

/// A game state and the one before it.
struct KV_GameStatePair {
    KV_GameState Item1{}, Item2{};
    FIELDS(KV_GameStatePair, NoBase, Item1, Item2)
};

class KV_GameStateKV_GameStateFunction : public ConfigAsset {
public:
    virtual KV_GameState Call(KV_GameState) const = 0;
    FIELDS(KV_GameStateKV_GameStateFunction, ConfigAsset)
};

class KV_SimpleCurrencyTransactionListener : public KV_SimpleFloatListener {
public:
    FIELDS(KV_SimpleCurrencyTransactionListener, KV_SimpleFloatListener)
};
