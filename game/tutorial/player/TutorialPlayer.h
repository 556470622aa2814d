// Plays the steps of a tutorial one after the other: waits until one may begin, shows it on the TutorialScreen until it is done,
// and stores that. TutorialManager leads new players through a pack of tutorials, each SubTutorialManager through a single one.
//
// A step invites the player and never holds him. It is shown until its EndCondition holds, or until he does something else: opens
// another page or window, presses the back key, or taps what is dark after he has had the time to read. If he then doesn't do what the
// step asks for, he has declined, and the tutorial rests for some levels. What he does meanwhile counts, since the step still watches its
// EndCondition. A step that only shows a hand on a page holds nobody: it comes whenever he opens that page, also while the tutorial rests.
// A step is also hidden after a minute without any touch, so that a game that is left alone fights on; the next touch brings it back.
// The player isn't taught what he has done by himself: a step is skipped if its SkipCondition holds before it begins, a tutorial if
// its own one holds before the first step is completed. When he leaves a page before the next step could be shown there, an earlier
// step that has this one among its Dependents leads him back.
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
    virtual bool HasBegun() const { return false; }  // before: it starts at once, as what it waited for may not happen again
    virtual void StartTutorial();
    virtual void CompleteTutorial() = 0;  // after its last step, or when it is skipped
    virtual void OnStepCompleted() {}     // a step was stored as completed
    virtual void OnPointer(bool isShown) { (void)isShown; }

    void Consider(const Ref<TutorialSet>&);  // skips or starts the tutorial, or waits until one of the two is due
    void Stop();                             // runs the current step's end actions, and puts the tutorial aside
    void PutAside();                         // hides the current step and forgets the tutorial; stores nothing
    bool IsBusy() const { return isShown || wasLeft; }  // shows a step, or sees whether the player does what it asks for
    void LoadRest(TutorialSet&, const std::string& stepsKey) const;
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
        bool HoldsFromNow() const;  // resets the condition first: earlier events don't count
        bool Skips() const { return !IsEmpty() && Holds(); }
        void Watch(bool) const;  // starts or stops the condition
    };

    Routine WaitForTutorial(Slot start, Slot skip);
    Routine PlaySteps();
    Routine PlayStep(Ref<TutorialStep>);
    Routine WaitStart(Ref<TutorialStep>);
    Routine WaitEnd(Ref<TutorialStep>);
    bool IsToBePlayed() const;
    int FindWayBack() const;  // index of an earlier step that leads back to the current one, or -1

    void StartStep(const Ref<TutorialStep>&);
    void EndStep(const Ref<TutorialStep>&);
    void Act(std::string_view what, const std::function<void()>& does);
    void RunActions(const std::vector<Ref<TutorialAction>>&, std::string_view moment);
    void ForLoops(const TutorialStep&, std::string_view moment, void (TutorialLoopAction::*does)());
    void CompleteStep(const Ref<TutorialStep>&);
    void RecoverFailedStep(std::exception_ptr);
    void TakeBack();  // hides the step that has begun, and ends its loop actions

    // ---- what is seen of a step
    bool MaySpeak();  // no other tutorial has the screen
    bool StandsStill(const TutorialStep&);
    bool IsAlone() const;
    bool IsUnwanted(const TutorialStep&) const;
    bool HasLeftRoad() const;
    void KeepShown(const TutorialStep&);  // every frame, from its start to its end
    void Await(const TutorialStep&);
    void LookForTargets(const TutorialStep&);
    void Show(const TutorialStep&);
    void Follow(const TutorialStep&);
    bool HasHadTime() const;  // to read the step
    bool HasRead(const TutorialStep&) const;
    bool HasFoundTarget(const TutorialStep&);
    bool HasRefused(const TutorialStep&) const;
    bool HasDeclined();
    void Decline();
    void ForgetRefusal();
    void RestUntil(int level);
    void Hold(const TutorialStep&);  // pauses the battle, blocks input and dims the screen, as the step wants it
    void Speak(const TutorialStep&);
    void Withdraw(const TutorialStep&);
    void TakeScreen();
    void LeaveScreen();

    std::vector<int> completedStepsTutorials;
    Ref<TutorialStep> begun;  // the current step between StartStep() and EndStep()
    bool isShown = false, isInReach = false, isOnRoad = false;  // isOnRoad: the step was shown there
    bool wasLeft = false;  // the player has seen the current step, and did something else
    int wayBack = -1;
    Vector2 lastPlace{0};  // sum of its targets' positions in the last frame: shows whether they move
    float secondsShown = 0, secondsOutOfReach = 0, secondsAstray = 0, secondsToLook = 0;
    float secondsElsewhere = 0, secondsUntouched = 0;  // until the last frame
    std::string_view phase;   // "start" or "end", for error messages
};
