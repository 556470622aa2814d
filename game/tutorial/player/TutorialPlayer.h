// Plays the steps of a tutorial one after the other: waits until one may begin, shows it on the TutorialScreen until it is done,
// and stores that. TutorialManager leads new players through a pack of tutorials, each SubTutorialManager through a single one.
//
// A step stays until it is done, however long that takes. Only while its target is out of reach it withdraws: under a window, on
// another page, in a lost level; it comes back when its StartCondition holds once more. So it does when nobody has touched anything
// for a minute: a game that is left to fight by itself fights on, and the next touch brings the step back. What he does by himself he isn't taught: a
// SkipCondition counts as soon as it holds, a tutorial's own until he has done its first step. Who leaves the page where a step would
// go on is led back by an earlier one that has it among its Dependents.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/tutorial/types.h"
#include <functional>

class KV_SaveGroup;
class TutorialAction;
class TutorialCondition;
class TutorialLoopAction;
class TutorialSet;
class TutorialStep;

using TutorialStepEvent = Event<std::string, Ref<TutorialSet>, Ref<TutorialStep>>;  // with the pack's name

class TutorialPlayer : public Component {
public:
    Usual<KV_SaveGroup> tutorialSave;

    Ref<TutorialStep> CurrentStep() const;
    bool IsCompleted(int step) const;

    FIELDS(TutorialPlayer, Component, tutorialSave)

protected:
    // ---- what each kind of player adds
    virtual TutorialStepEvent& WhenStepStarts() = 0;
    virtual TutorialStepEvent& WhenStepEnds() = 0;
    virtual std::string GetPackName() const = 0;
    virtual std::string GetStepsKey() const = 0;
    virtual bool HasBegun() const { return false; }  // in an earlier run: what it waited for won't happen again
    virtual void StartTutorial();
    virtual void CompleteTutorial() = 0;  // played or left out
    virtual void OnStepCompleted() {}     // stored for good
    virtual void OnPointer(bool isShown) { (void)isShown; }

    void Consider(const Ref<TutorialSet>&);  // leaves it out, starts it, or waits until one of the two is right
    void Stop();                             // takes back what it shows and forgets the tutorial; nothing is stored
    void SafeExecute(std::string_view what, const std::function<void()>& does) const;
    void OnDestroy() override;

    Ref<TutorialSet> currentTutorial;
    int currentStepIndex = 0;

private:
    /// A condition of a tutorial or a step, or none.
    struct Slot {
        TutorialConditionType type{};
        Ref<TutorialCondition> condition;

        bool IsEmpty() const { return type == TutorialConditionType::None || !condition; }
        bool Holds() const;
        bool HoldsFromNow() const;  // forgets what it heard
        bool Skips() const { return !IsEmpty() && Holds(); }
        void Watch(bool) const;
    };

    Routine WaitForTutorial(Slot start, Slot skip);
    Routine PlaySteps();
    Routine PlayStep(Ref<TutorialStep>);
    Routine WaitStart(Ref<TutorialStep>);
    Routine WaitEnd(Ref<TutorialStep>);
    bool IsToBePlayed() const;
    int FindWayBack() const;  // the number of such a step, or -1

    void StartStep(const Ref<TutorialStep>&);
    void EndStep(const Ref<TutorialStep>&);
    void Act(std::string_view what, const std::function<void()>& does);
    void RunActions(const std::vector<Ref<TutorialAction>>&, std::string_view moment);
    void ForLoops(const TutorialStep&, std::string_view moment, void (TutorialLoopAction::*does)());
    void CompleteStep(const Ref<TutorialStep>&);
    void RecoverFailedStep(std::exception_ptr);
    void TakeBack();

    // ---- what is seen of a step
    bool MaySpeak();
    bool StandsStill(const TutorialStep&);
    bool IsAlone() const;
    void KeepShown(const TutorialStep&);  // every frame, from its start to its end
    void LookForTargets(const TutorialStep&);
    void Show(const TutorialStep&);
    void Follow(const TutorialStep&);
    bool HasRead(const TutorialStep&) const;
    void Hold(const TutorialStep&);  // the battle, fingers and the light
    void Speak(const TutorialStep&);
    void Withdraw(const TutorialStep&);
    void TakeScreen();
    void LeaveScreen();

    std::vector<int> completedStepsTutorials;
    Ref<TutorialStep> begun;  // between its start and its end
    bool isShown = false, isInReach = false;
    int timesLedBack = 0, wayBack = -1;
    Vector2 lastPlace{0};  // of its targets, all together
    float secondsShown = 0, secondsOutOfReach = 0, secondsAstray = 0, secondsToLook = 0;
    float secondsUntouched = 0;
    std::string_view phase;   // of the step, for messages
};
