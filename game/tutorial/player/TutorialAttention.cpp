/*
 * Turns touches and unscaled time into answers about whether a step is followed: Begin restarts
 * the count, then the queries judge what the latest Watch stored.
 */
#include "game/tutorial/player/TutorialAttention.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/Spotlight.h"
#include "game/tutorial/data/TutorialStep.h"

// secondsQuiet runs on, so a row of taps begun before the step is still recognised.
void TutorialAttention::Begin() {
    tap = Tap::None;
    hasTappedBeside = false;
    secondsShown = 0;
}

void TutorialAttention::Watch(const TutorialStep& step) {
    secondsShown += Time::UnscaledDelta();
    tap = ReadTap(step);
    // Relies on the order of Tap: Beside and Meant both count.
    if (step.Highlight && tap >= Tap::Beside && HasLooked()) hasTappedBeside = true;
}

/// Whoever has been tapping the road all the time has not looked yet; but he won't be ignored for long.
TutorialAttention::Tap TutorialAttention::ReadTap(const TutorialStep& step) {
    constexpr float pause = 0.7f, longestStorm = 3;
    Tap read = Tap::None;
    for (auto& touch : Input::GetTouches())
        if (touch.phase == TouchPhase::Began) read = step.Highlight && Spotlight::IsBright(touch.position) ? Tap::Lit : Tap::Beside;
    // Takes the silence before this touch, then resets it: taps 0.5 s apart stay Beside, one after
    // 0.8 s is Meant.
    float quiet = std::exchange(secondsQuiet, read == Tap::Beside ? 0 : secondsQuiet + Time::UnscaledDelta());
    return read == Tap::Beside && (quiet > pause || secondsShown > longestStorm) ? Tap::Meant : read;
}

bool TutorialAttention::HasLooked() const { return secondsShown > 1.2f; }

bool TutorialAttention::HasRead() const {
    constexpr float wholeSentence = 2.5f, longEnough = 6;  // for whoever taps, and for whoever doesn't
    // At 2 s a Meant tap is too early, but a Lit one counts.
    return tap == Tap::Lit || (tap == Tap::Meant && secondsShown > wholeSentence) || secondsShown > longEnough;
}

bool TutorialAttention::IsAway() const { return secondsShown > 15; }
