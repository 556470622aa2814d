// Reports chosen states of an animator to the KV_AnimatorCallbackReceivers on the same object: when one begins, and each time it loops.
#pragma once
#include "engine/figure/Animator.h"
#include "engine/figure/Words.h"

class KV_FXAnimationStartCallback : public Component, public AnimatorListener {
public:
    std::vector<StateWord> states;  // none: all of them

    FIELDS(KV_FXAnimationStartCallback, Component, states)

private:
    void OnStateEnter(Animator&, const AnimatorStateInfo&) override;
    void OnStateUpdate(Animator&, const AnimatorStateInfo&) override;
    bool IsChosen(int stateHash) const;

    std::vector<float> currentLoop;  // of each layer
};
