// What everything in the game may ask: which phase it is in.
#pragma once
#include "engine/data/Fields.h"

enum class KV_GameState {
    Loading,   // a level is on its way
    Idle,      // it is shown, and nothing runs yet
    Playing,
    Paused,
    GameOver,  // won or lost
    Unloaded
};
NAMES(KV_GameState, Loading, Idle, Playing, Paused, GameOver, Unloaded)
