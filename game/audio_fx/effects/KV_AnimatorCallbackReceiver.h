// Base of components that react when the animator on their object enters a state, or has gone through it once more. The
// KV_FXAnimationStartCallback on the same object calls them. A state is passed as the Animator::HashOf its name.
#pragma once
#include "engine/object/Component.h"

struct IAnimatorCallbackReceiver {
    virtual void OnStateStart(int stateHash) = 0;
    virtual void OnStateLoop(int stateHash) = 0;
protected:
    ~IAnimatorCallbackReceiver() = default;
};

class KV_AnimatorCallbackReceiver : public Component, public IAnimatorCallbackReceiver {
public:
    FIELDS(KV_AnimatorCallbackReceiver, Component)
};
