// Offers open by themselves only here: one in each run of the game, and only between two levels, when the player isn't busy with
// anything else. Whoever comes later is still found in the store.
//   OfferTurn::Ask({this, &UIWindow::Open});
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

class OfferTurn : public Singleton<OfferTurn> {
public:
    Usual<SharedVoidEvent> onLevelLoad{"AfterLoadingLevel"};
    Usual<SharedBool> inTutorial, challengeMode, anyWindowIsOpen;
    Usual<KV_GameStateVariable> gameState;
    float delay = 1;  // true seconds after the level is there

    static void Ask(const Handler<>& open);

    FIELDS(OfferTurn, Component, onLevelLoad, inTutorial, challengeMode, anyWindowIsOpen, gameState, delay)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLoad();
    Routine OpenNext();
    bool IsFree() const;

    Handler<> waiting;       // the first who asked
    int levels = 0;          // that were loaded in this run
    bool hasOpened = false;
};
