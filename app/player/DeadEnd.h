// Notices when the scripted player is stuck: for three minutes no enemy has fallen in a battle that he can touch, and he has
// neither spent nor found anything. Then it logs where he is and why, as an error, and ends the game.
#pragma once
#include "engine/object/Ref.h"
#include <string>

class DeadEnd : public Object {
public:
    static constexpr double patience = 180;  // true seconds

    DeadEnd();
    void Note();   // to be called when the player has made progress
    void Watch();  // to be called regularly
    static bool IsRoadFree();  // whether nothing covers the battle
    /// Where the player is stuck: "SupplyPopup: nothing here can be touched; Collect lies outside the window"
    static std::string DescribePlace();

private:
    double latest = 0;
    bool hasSpoken = false;
};
