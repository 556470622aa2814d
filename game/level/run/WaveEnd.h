// Stages the end of a wave on the road: its last enemy falls in slow motion, and coins leap up in a wide bow. A giant's end is staged by
// GiantFall.
#pragma once
#include "game/level/LevelShared.h"

class WaveEnd : public Component {
public:
    int coins = 9;  // in addition to the money that is paid: they are worth nothing
    FIELDS(WaveEnd, Component, coins)

protected:
    void OnFirstFrame() override;

private:
    void Show();
    Vector3 last{0};  // where money was earned, on the screen
};
