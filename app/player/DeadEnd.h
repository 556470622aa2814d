// Notices when a player gets nowhere: no enemy falls on a road that he can touch, and he finds nothing new. After three minutes
// it says where he is and why, which is an error, and ends the game.
#pragma once
#include "engine/object/Ref.h"
#include <string>

class DeadEnd : public Object {
public:
    static constexpr double patience = 180;  // true seconds

    DeadEnd();
    void Note();   // he got somewhere
    void Watch();  // now and then
    static bool IsRoadFree();  // nothing lies over the battle
    /// "SupplyPopup: nothing here can be touched; Collect lies outside the window"
    static std::string DescribePlace();

private:
    double latest = 0;
    bool hasSpoken = false;
};
