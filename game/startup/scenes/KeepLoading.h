// For the way into the game: without the next scene there is nothing to play, so a load that failed is begun anew until it succeeds.
//   KeepLoading([] { return Streaming::LoadScene("Level_1"); });
#pragma once
#include "engine/data/Streaming.h"
#include <functional>

Task<> KeepLoading(std::function<SceneLoad()> begin);
