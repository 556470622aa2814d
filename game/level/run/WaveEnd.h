// How the end of a wave is seen on the road: its last one falls more slowly, and his coins leap up in a wide bow. A giant's end is his
// own (GiantFall).
#pragma once
#include "game/level/LevelShared.h"

class WaveEnd : public Component {
public:
    int coins = 9;  // beside those that he pays: they are worth nothing themselves
    FIELDS(WaveEnd, Component, coins)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    Vector3 last{0};  // where money was earned, on the screen
};
