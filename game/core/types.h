// KV_GameState: the phase that a run of the game is in. RunBoard::gameState holds the current one.
#pragma once
#include "engine/data/Fields.h"

enum class KV_GameState {
    Loading,   // a level is being loaded
    Idle,      // the level is shown and hasn't started yet
    Playing,
    Paused,
    GameOver,  // won or lost
    Unloaded
};
NAMES(KV_GameState, Loading, Idle, Playing, Paused, GameOver, Unloaded)
