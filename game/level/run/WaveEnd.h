// Shows the end of a wave on the road: its last enemy falls in slow motion, and coins leap up in a wide bow. For a giant, GiantFall does so.
#pragma once
#include "game/level/LevelShared.h"

class WaveEnd : public Component {
public:
    int coins = 9;  // worth nothing: the money for the enemies has been paid already
    FIELDS(WaveEnd, Component, coins)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    Vector3 last{0};  // where money was earned, on the screen
};
