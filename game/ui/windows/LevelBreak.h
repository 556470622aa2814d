// The moment between two levels: the next one stands there, and nobody has moved yet. What opens by itself opens then, so that it
// interrupts nobody. There is one window in each break; who else has asked waits for the next. Who wants a coupon, a video or money
// asks to sell: none of them comes in the first minutes, and at most one in ten.
//   LevelBreak::Ask({this, &UIWindow::Open});
//   LevelBreak::AskToSell({this, &UIWindow::Open});
#pragma once
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

class LevelBreak : public Singleton<LevelBreak> {
public:
    float sellsFrom = 300;  // seconds of this run of the game; each sale moves it on
    float secondsBetweenSales = 600;

    /// Without a battle there are no breaks. Whoever then opens nothing leaves the moment to the next in the row.
    static void Ask(const Handler<>& open);
    static void AskToSell(const Handler<>& open);

    FIELDS(LevelBreak, Component, sellsFrom, secondsBetweenSales)

protected:
    void OnFirstFrame() override;

private:
    bool IsFree() const;
    void OnGameplayStart();
    void OpenNext(std::vector<Handler<>>& row);
    std::vector<Handler<>> waiting, sellers;
};
