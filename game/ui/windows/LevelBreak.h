// The moment between two levels: the next one stands there, and nobody has moved yet. What opens by itself opens then, so that it
// interrupts nobody. There is one window in each break; who else has asked waits for the next.
//   LevelBreak::Ask({this, &UIWindow::Open});
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

class LevelBreak : public Singleton<LevelBreak> {
public:
    Usual<SharedVoidEvent> onGameplayStart;
    Usual<SharedBool> inTutorial, challengeMode, anyWindowIsOpen;
    Usual<KV_GameStateVariable> gameState;

    /// Without a battle there are no breaks. Whoever then opens nothing leaves the moment to the next in the row.
    static void Ask(const Handler<>& open);

    FIELDS(LevelBreak, Component, onGameplayStart, inTutorial, challengeMode, anyWindowIsOpen, gameState)

protected:
    void OnFirstFrame() override;

private:
    bool IsFree() const;
    void OpenNext();
    std::vector<Handler<>> waiting;
};
