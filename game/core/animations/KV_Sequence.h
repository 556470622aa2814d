// A list of steps that designers write, played over time: how screens, popups and effects come and go.
//
//   "KV_Sequence": {"useUnscaledTime": true, "steps": [
//     {"type": "UtilityAnimations", "animationObjects": [{"obj": "Panel", "mode": "PopIn"}]},
//     {"type": "Event", "delay": 0.3, "onStep": [{"call": "Title.Punch"}]}]}
//
// Each step waits its delay and then acts. One with a false condition is passed over without its delay.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class KV_UtilityAnimations;
class SharedEventBase;

enum class PlayMode {
    Single,        // while it plays, another call does nothing
    SigleRestart,  // begins again
    Multiple       // once more beside the first
};
NAMES(PlayMode, Single, SigleRestart, Multiple)

class KV_Sequence : public Component {
public:
    struct Step {
        enum class Type { Event, Sequence, Delay, WaitForContinue, End, UtilityAnimations };
        enum class UtilityAnimationMode { PopIn, PopOut };
        struct UtilityAnimationObject {
            Ref<KV_UtilityAnimations> obj;
            UtilityAnimationMode mode = UtilityAnimationMode::PopIn;
            FIELDS(UtilityAnimationObject, NoBase, obj, mode)
        };

        Type type = Type::Event;
        bool conditional = false, invertCondition = false;
        KV_SharedBoolReference condition;
        KV_SharedFloatReference delay;
        std::vector<Call> onStep;
        Ref<KV_Sequence> sequence;  // played to its end
        std::vector<UtilityAnimationObject> animationObjects;

        bool GetCondition() const { return condition.GetValue() != invertCondition; }
        FIELDS(Step, NoBase, type, conditional, invertCondition, condition, delay, onStep, sequence, animationObjects)
    };

    bool registeredOnlyWhenEnabled = true;  // else from its first frame until it is destroyed
    std::vector<Ref<SharedEventBase>> eventTriggers;
    PlayMode playMode = PlayMode::Single;
    bool useUnscaledTime = false;
    std::vector<Step> steps;

    void Play();
    void Stop();
    void Continue() { waitForContinue = false; }
    bool IsPlaying() const { return playing > 0; }
    Routine PlaySequence();  // one run, for whoever awaits it

    bool HasTriggers() const { return !eventTriggers.empty(); }
    void Register();
    void Unregister();

    FIELDS(KV_Sequence, Component, registeredOnlyWhenEnabled, eventTriggers, playMode, useUnscaledTime, steps)
    OPERATIONS(KV_Sequence, Play, Stop, Continue)

protected:
    void OnEnable() override { if (registeredOnlyWhenEnabled) Register(); }
    void OnDisable() override { if (registeredOnlyWhenEnabled) Unregister(); }
    void OnFirstFrame() override { if (!registeredOnlyWhenEnabled) Register(); }
    void OnDestroy() override { if (!registeredOnlyWhenEnabled) Unregister(); }

private:
    struct Run;
    bool FindNext(std::size_t& step) const;
    void Act(std::size_t step);

    bool waitForContinue = false;
    int playing = 0;
};
NAMES(KV_Sequence::Step::Type, Event, Sequence, Delay, WaitForContinue, End, UtilityAnimations)
NAMES(KV_Sequence::Step::UtilityAnimationMode, PopIn, PopOut)
