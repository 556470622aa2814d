// Switches effects on and off in step with the states of the animator on its object: flashes, trails, sparks.
#pragma once
#include "game/audio_fx/effects/KV_AnimatorCallbackReceiver.h"

enum class FXMode { Start, StartStop };
NAMES(FXMode, Start, StartStop)

struct FXBehavior {
    std::string state;  // of the animator
    std::vector<Ref<SceneObject>> fx;
    FXMode mode = FXMode::Start;
    float startTime = 0, endTime = 0;  // seconds after the state began; the end only counts for StartStop
    bool stopOnEndState = true;        // switched off when another state begins
    bool restartOnLoop = false;

    void SetFXActive(bool) const;
    FIELDS(FXBehavior, NoBase, state, fx, mode, startTime, endTime, stopOnEndState, restartOnLoop)
};

class KV_FXAnimationPlayer : public KV_AnimatorCallbackReceiver {
public:
    std::vector<FXBehavior> fxBehaviors;

    void OnStateStart(int stateHash) override;
    void OnStateLoop(int stateHash) override;
    void StopAllBehaviors();
    void FindMistakes(Mistakes&) const;

    FIELDS(KV_FXAnimationPlayer, KV_AnimatorCallbackReceiver, fxBehaviors)
    OPERATIONS(KV_FXAnimationPlayer, StopAllBehaviors)

protected:
    virtual Routine Wait(float seconds);

private:
    Routine Run(std::size_t behavior);

    std::vector<std::size_t> activeBehaviors;  // begun by the current state
};
