// What the scripted player (--autoplay) can do besides tapping what is lit, following red dots and closing what is open. Most
// screens need nothing here. One that asks for more, such as a drag, teaches it in a file of its own beside the screen:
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
    /// When he asks for it: before he taps what is lit, or when he finds nothing more to do here.
    enum class Turn { First, Last };
    /// True if the hand is now doing something.
    using Does = bool (*)(Hand&);

    PlayerMove(const char* about, float secondsBetween, Does, Turn = Turn::First);
    static const std::vector<PlayerMove>& GetAll();

    const char* about;
    float secondsBetween;  // he does it no more often
    Does does;
    Turn turn;
};
