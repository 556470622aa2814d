#include "game/core/autoplay/PlayerMove.h"

static std::vector<PlayerMove>& AllMoves() {
    static std::vector<PlayerMove> all;  // complete when main begins
    return all;
}

PlayerMove::PlayerMove(const char* about, float secondsBetween, Does does, Turn turn)
    : about(about), secondsBetween(secondsBetween), does(does), turn(turn) {
    AllMoves().push_back(*this);
}

const std::vector<PlayerMove>& PlayerMove::GetAll() { return AllMoves(); }
