// A move that the scripted player (--autoplay) can make besides tapping enabled buttons, following red dots and closing windows.
// Most screens need none. A screen that needs more, such as a drag, registers a move in a source file beside it:
//
//   // AllyMoves.cpp
//   static bool PutAllyOnRoad(Hand& hand) {
//       auto* allies = TheWorld().Find<UIAllies>();
//       return allies && allies->HasFreePlace() && hand.Drag(allies->GetBenched(), allies->GetFreePlace());
//   }
//   static const PlayerMove putAllyOnRoad("puts an ally on the road", 5, PutAllyOnRoad);
#pragma once
#include "engine/ui/pointer/Hand.h"
#include <vector>

struct PlayerMove {
    /// When the scripted player tries the move: before he taps buttons, or when he finds nothing more to do on the screen.
    enum class Turn { First, Last };
    /// Makes the move with the player's hand. False if there is nothing to do.
    using Does = bool (*)(Hand&);

    PlayerMove(const char* about, float secondsBetween, Does, Turn = Turn::First);
    static const std::vector<PlayerMove>& GetAll();

    const char* about;
    float secondsBetween;  // the least time between two of these moves
    Does does;
    Turn turn;
};
