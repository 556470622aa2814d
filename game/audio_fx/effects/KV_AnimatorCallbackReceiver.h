// For components that do something when the animator beside them begins a state, or has gone through it once more. What
// tells them is a KV_FXAnimationStartCallback. States come as Animator::HashOf their names.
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
