/*
 * Takes each transition off the count once: exchanging its pointer for nullptr makes a second
 * Dispose(), such as the destructor's, do nothing.
 */
#include "game/startup/scenes/SceneTransitionTracker.h"

std::shared_ptr<SceneTransitionTracker::Transition> SceneTransitionTracker::Begin() {
    return std::make_shared<Transition>(Statics<Known>().count);
}

void SceneTransitionTracker::Transition::Dispose() {
    auto ended = std::exchange(count, nullptr);
    if (ended && --ended->pending == 0) ended->Stable.Raise();
}
