#include "game/store/offers/OfferTurn.h"

REGISTER(OfferTurn);

/// The first who asks is heard. Without a battle there is no turn.
void OfferTurn::Ask(const Handler<>& open) {
    if (!HasInstance()) return;
    auto turn = Instance();
    if (!turn->hasOpened && !(turn->waiting && turn->waiting.IsAlive())) turn->waiting = open;
}

void OfferTurn::OnFirstFrame() {
    onLevelWin->Register(this, [this] { hasWon = true; });
    onLevelLoad->Register(this, &OfferTurn::OnLevelLoad);
}

/// The first level belongs to what greets the player: news, and what he earned while he was away.
void OfferTurn::OnLevelLoad() {
    if (std::exchange(hasWon, false) && waiting && !hasOpened) StartRoutine(OpenNext());
}

bool OfferTurn::IsFree() const {
    return !inTutorial->GetValue() && !challengeMode->GetValue() && !anyWindowIsOpen->GetValue() && gameState->GetValue() == KV_GameState::Playing;
}

/// If the moment passes, the next level brings another.
Routine OfferTurn::OpenNext() {
    co_await Until([this] { return gameState->GetValue() == KV_GameState::Playing; });
    co_await RealSeconds{delay};
    if (!IsFree() || !waiting.IsAlive() || std::exchange(hasOpened, true)) co_return;
    std::exchange(waiting, {})();
}
