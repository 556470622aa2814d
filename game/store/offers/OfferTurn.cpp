#include "game/store/offers/OfferTurn.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(OfferTurn);

/// The first who asks is heard. Without a battle there is no turn.
void OfferTurn::Ask(const Handler<>& open) {
    if (!HasInstance()) return;
    auto turn = Instance();
    if (!turn->hasOpened && !(turn->waiting && turn->waiting.IsAlive())) turn->waiting = open;
}

void OfferTurn::OnFirstFrame() {
    TheRun().onLevelWin->Register(this, &OfferTurn::OnLevelWin);
    TheRun().onLevelLose->Register(this, [this] { hasWon = false; });
}

void OfferTurn::OnLevelWin() {
    hasWon = true;
    if (waiting && !hasOpened) LevelBreak::AskToSell({this, &OfferTurn::OpenNext});
}

/// Something else may have had the break after the win, and this is another one.
void OfferTurn::OpenNext() {
    if (hasWon && waiting.IsAlive() && !std::exchange(hasOpened, true)) std::exchange(waiting, {})();
}
