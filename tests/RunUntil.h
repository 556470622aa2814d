// Runs the game until a condition holds, and not a frame longer:
//   ASSERT_TRUE(RunUntil(game, [&] { return panel.IsOpen(); })) << "he waits in vain";
// Run(seconds) is for time that passes whatever happens. A test that waits with it for a window to open fails as soon as that window
// gets a longer animation.
#pragma once
#include "engine/system/Application.h"

/// False if the condition didn't hold within mostSeconds of the game. To check that something doesn't happen, use Run instead.
template <class Question>
[[nodiscard]] bool RunUntil(Application& game, Question isSo, double mostSeconds = 10) {
    for (int frames = int(mostSeconds * 30); !isSo(); --frames) {
        if (frames <= 0) return false;
        game.Step(1.0 / 30);
    }
    return true;
}
