// Offers open by themselves only here: one in each run of the game, and only after a level was won and before the next one begins in
// earnest, when the player isn't busy with anything else. Whoever comes later is still found in the store.
//   OfferTurn::Ask({this, &UIWindow::Open});
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

class OfferTurn : public Singleton<OfferTurn> {
public:
    Usual<SharedVoidEvent> onLevelWin, onLevelLoad{"AfterLoadingLevel"};
    Usual<SharedBool> inTutorial, challengeMode, anyWindowIsOpen;
    Usual<KV_GameStateVariable> gameState;
    float delay = 1;  // true seconds after the level is there

    static void Ask(const Handler<>& open);

    FIELDS(OfferTurn, Component, onLevelWin, onLevelLoad, inTutorial, challengeMode, anyWindowIsOpen, gameState, delay)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLoad();
    Routine OpenNext();
    bool IsFree() const;

    Handler<> waiting;       // the first who asked
    bool hasWon = false, hasOpened = false;  // in this run
};
