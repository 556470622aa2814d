// Kinds of shared values and events that no content has yet: of the phases of a run, and of what wallets tell.
#pragma once
#include "game/core/economy/KV_CurrencyTransactionEvent.h"
#include "game/core/events/KV_SimpleSharedListener.h"
#include "game/core/state/KV_GameState.h"
#include "game/spare/wiring/KV_SharedEventReference.h"

using KV_GameStateEventReference = KV_SharedEventReference<KV_GameState>;
using KV_GameStateWiredEvent = CallList<KV_GameState>;

/// A change with what was before it.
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
