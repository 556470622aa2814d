// Plays a list of steps over time, which designers write in content: how screens, popups and effects appear and disappear.
//
//   "KV_Sequence": {"useUnscaledTime": true, "steps": [
//     {"type": "UtilityAnimations", "animationObjects": [{"obj": "Panel", "mode": "PopIn"}]},
//     {"type": "Event", "delay": 0.3, "onStep": [{"call": "Title.Punch"}]}]}
//
// Each step waits for its delay and then acts. A step whose condition is false is skipped, with its delay.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class KV_UtilityAnimations;
class SharedEventBase;

enum class PlayMode {
    Single,        // Play() does nothing while the sequence plays
    SigleRestart,  // Play() starts over
    Multiple       // Play() starts another run beside the first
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
        Ref<KV_Sequence> sequence;  // for type Sequence: played to its end before the next step
        std::vector<UtilityAnimationObject> animationObjects;

        bool GetCondition() const { return condition.GetValue() != invertCondition; }
        FIELDS(Step, NoBase, type, conditional, invertCondition, condition, delay, onStep, sequence, animationObjects)
    };

    bool registeredOnlyWhenEnabled = true;  // else it listens from its first frame until it is destroyed
    std::vector<Ref<SharedEventBase>> eventTriggers;
    PlayMode playMode = PlayMode::Single;
    bool useUnscaledTime = false;
    std::vector<Step> steps;

    void Play();
    void Stop();
    void Continue() { waitForContinue = false; }
    bool IsPlaying() const { return playing > 0; }
    Routine PlaySequence();  // one run, to be awaited by a routine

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
