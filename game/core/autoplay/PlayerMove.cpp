#include "game/core/autoplay/PlayerMove.h"
#include <algorithm>
#include <string_view>

static std::vector<PlayerMove>& AllMoves() {
    static std::vector<PlayerMove> all;  // complete when main begins
    return all;
}

PlayerMove::PlayerMove(const char* about, float secondsBetween, Does does, Turn turn)
    : about(about), secondsBetween(secondsBetween), does(does), turn(turn) {
    auto& all = AllMoves();  // sorted by text, so that moving a source file doesn't change how he plays
    all.insert(std::ranges::upper_bound(all, std::string_view(about), {}, [](auto& move) { return std::string_view(move.about); }), *this);
}

const std::vector<PlayerMove>& PlayerMove::GetAll() { return AllMoves(); }
