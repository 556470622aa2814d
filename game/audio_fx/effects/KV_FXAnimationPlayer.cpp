/*
 * Plays the effects that belong to the animator's current state. OnStateStart ends what the last
 * state began, then starts a Run routine for each matching behavior; Run waits, switches the
 * effects on and, for StartStop, off again. Several behaviors may name the same state and run side
 * by side.
 */
#include "game/audio_fx/effects/KV_FXAnimationPlayer.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"

REGISTER(KV_FXAnimationPlayer);

void FXBehavior::SetFXActive(bool isActive) const {
    for (auto& object : fx) if (object) object->SetActive(isActive);
}

void KV_FXAnimationPlayer::FindMistakes(Mistakes& mistakes) const {
    auto* animator = Get<Animator>();
    // Without an animator or a controller there are no states to compare with.
    if (!animator || !animator->controller) return;
    for (std::size_t i = 0; i < fxBehaviors.size(); ++i)
        if (auto& state = fxBehaviors[i].state; !animator->controller->HasState(state))
            mistakes.Add(fmt::format("fxBehaviors/{}/state", i),
                         fmt::format("the animator has no state \"{}\"{}", state, animator->controller->SuggestState(state)));
}

void KV_FXAnimationPlayer::OnStateStart(int stateHash) {
    // Comes first, or a delay left from the last state could still switch its effects on during
    // this one.
    StopAllBehaviors();
    for (std::size_t i = 0; i < fxBehaviors.size(); ++i) {
        if (Animator::HashOf(fxBehaviors[i].state) != stateHash) continue;
        // Noted before the start time has passed, so StopAllBehaviors also knows behaviors that
        // are still waiting.
        activeBehaviors.push_back(i);
        StartRoutine(Run(i));
    }
}

void KV_FXAnimationPlayer::OnStateLoop(int stateHash) {
    for (std::size_t i = 0; i < fxBehaviors.size(); ++i) {
        if (Animator::HashOf(fxBehaviors[i].state) != stateHash || !fxBehaviors[i].restartOnLoop) continue;
        // Switched off first, so that Run switches the effects on afresh.
        fxBehaviors[i].SetFXActive(false);
        StartRoutine(Run(i));
    }
}

void KV_FXAnimationPlayer::StopAllBehaviors() {
    StopRoutines();
    // The exchange empties the list while its old entries are gone through. Effects without
    // stopOnEndState are left as they are.
    for (std::size_t i : std::exchange(activeBehaviors, {}))
        if (fxBehaviors[i].stopOnEndState) fxBehaviors[i].SetFXActive(false);
}

Routine KV_FXAnimationPlayer::Run(std::size_t index) {
    // The reference is held across the waits, so fxBehaviors must not be changed while a routine
    // runs.
    const FXBehavior& behavior = fxBehaviors[index];
    co_await Wait(behavior.startTime);
    behavior.SetFXActive(true);
    if (behavior.mode == FXMode::Start) co_return;
    // Both times count from the start of the state: 0.5 and 2 wait another 1.5 seconds here. An
    // end no later than the start switches off at once.
    co_await Wait(behavior.endTime - behavior.startTime);
    behavior.SetFXActive(false);
}

Routine KV_FXAnimationPlayer::Wait(float seconds) {
    if (seconds > 0) co_await Seconds{seconds};
}
