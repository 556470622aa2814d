// The store's offers open by themselves only here: one in each run of the game, and only in the break after a level that was won.
// Whoever comes later is still found in the store.
//   OfferTurn::Ask({this, &UIWindow::Open});
#pragma once
#include "game/core/pools/Singleton.h"

class OfferTurn : public Singleton<OfferTurn> {
public:

    static void Ask(const Handler<>& open);

    FIELDS(OfferTurn, Component)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelWin();
    void OpenNext();

    Handler<> waiting;       // the first who asked
    bool hasWon = false, hasOpened = false;  // in this run
};
