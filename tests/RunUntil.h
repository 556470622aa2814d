// Lets the game go on until something is so, and not a frame longer:
//   ASSERT_TRUE(RunUntil(game, [&] { return panel.IsOpen(); })) << "he waits in vain";
// Run(seconds) is for time that passes whatever happens. Whoever guesses by it how long a window needs to open fails as soon as
// somebody gives that window a longer animation.
#pragma once
#include "engine/system/Application.h"

/// Whether it came in that time of the game. Without a question that can be answered, such as "nothing more is paid", take Run.
template <class Question>
[[nodiscard]] bool RunUntil(Application& game, Question isSo, double mostSeconds = 10) {
    for (int frames = int(mostSeconds * 30); !isSo(); --frames) {
        if (frames <= 0) return false;
        game.Step(1.0 / 30);
    }
    return true;
}
