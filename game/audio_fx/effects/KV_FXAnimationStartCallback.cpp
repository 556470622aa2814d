/*
 * Passes the animator's states on to all receivers on the same object, as starts and as loops. The
 * loops are counted apart for each layer, by comparing normalizedTime, which grows by 1 with each
 * pass, with the next whole number to go beyond.
 */
#include "game/audio_fx/effects/KV_FXAnimationStartCallback.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/effects/KV_AnimatorCallbackReceiver.h"

REGISTER(KV_FXAnimationStartCallback);

bool KV_FXAnimationStartCallback::IsChosen(int stateHash) const {
    return states.empty() || std::ranges::any_of(states, [&](auto& state) { return Animator::HashOf(state) == stateHash; });
}

void KV_FXAnimationStartCallback::OnStateEnter(Animator&, const AnimatorStateInfo& state) {
    // Only ever grows; layers that are new get 1, the end of the first pass.
    currentLoop.resize(std::max(currentLoop.size(), std::size_t(state.layer) + 1), 1);
    // Set back before the choice is checked, as the count belongs to whichever state the layer now
    // plays.
    currentLoop[state.layer] = 1;
    if (!IsChosen(state.hash)) return;
    for (auto* receiver : GetObject().GetAll<IAnimatorCallbackReceiver>()) receiver->OnStateStart(state.hash);
}

/// Reports one loop per frame at most: missed ones follow in the next frames.
void KV_FXAnimationStartCallback::OnStateUpdate(Animator&, const AnimatorStateInfo& state) {
    // At a time of 2.3 and a count of 1, this frame and the next report one loop each; at 3 the
    // count is ahead again.
    if (std::size_t(state.layer) >= currentLoop.size() || state.normalizedTime <= currentLoop[state.layer]) return;
    ++currentLoop[state.layer];
    if (!IsChosen(state.hash)) return;
    for (auto* receiver : GetObject().GetAll<IAnimatorCallbackReceiver>()) receiver->OnStateLoop(state.hash);
}
