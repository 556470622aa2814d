// Repeats a scene's load until it succeeds: for scenes without which the player can't get into the game.
//   KeepLoading([] { return Streaming::LoadScene("Level_1"); });
#pragma once
#include "engine/data/Streaming.h"
#include <functional>

Task<> KeepLoading(std::function<SceneLoad()> begin);
