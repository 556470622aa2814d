#include "game/tutorial/player/TutorialPlayer.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/data/TutorialAction.h"
#include "game/tutorial/data/TutorialCondition.h"
#include "game/tutorial/data/TutorialLoopAction.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/ui/windows/LevelBreak.h"

Ref<TutorialStep> TutorialPlayer::CurrentStep() const {
    bool isThere = currentTutorial && currentStepIndex >= 0 && currentStepIndex < int(currentTutorial->Steps.size());
    return isThere ? currentTutorial->Steps[currentStepIndex] : nullptr;
}

bool TutorialPlayer::IsCompleted(int step) const { return Contains(completedStepsTutorials, step); }

void TutorialPlayer::SafeExecute(std::string_view what, const std::function<void()>& does) const {
    try {
        does();
    } catch (...) {
        Log::Error("TutorialManager failed to {}. Tutorial: {}, Step: {}.", what, currentTutorial ? currentTutorial->TutorialName : "", currentStepIndex);
        LogFailure("a tutorial", std::current_exception());
    }
}

// ---- when a tutorial begins

static constexpr float betweenLooks = 0.1f;  // seconds between two looks at a condition: many tutorials wait, most of them for hours

bool TutorialPlayer::Slot::Holds() const { return IsEmpty() || condition->IsConditionCompleted(); }

bool TutorialPlayer::Slot::HoldsFromNow() const {
    if (!IsEmpty()) condition->ResetCondition();
    return Holds();
}

void TutorialPlayer::Slot::Watch(bool isOn) const {
    if (!IsEmpty()) isOn ? condition->StartCondition() : condition->StopCondition();
}

/// A tutorial with a completed step is never skipped, also after a restart: what the player has learnt in it may fulfil its
/// SkipCondition, and he is to see its end.
void TutorialPlayer::Consider(const Ref<TutorialSet>& tutorial) {
    currentTutorial = tutorial;
    currentStepIndex = 0;
    if (!tutorial) return;
    Slot start{tutorial->StartConditionType, tutorial->StartCondition}, skip{tutorial->SkipConditionType, tutorial->SkipCondition};
    if (!tutorialSave->Get<std::vector<int>>(GetStepsKey()).empty()) skip = {};
    skip.HoldsFromNow();
    if (skip.Skips()) CompleteTutorial();
    else if (HasBegun() || start.HoldsFromNow()) StartTutorial();
    else StartRoutine(WaitForTutorial(start, skip));
}

Routine TutorialPlayer::WaitForTutorial(Slot start, Slot skip) {
    start.Watch(true);
    skip.Watch(true);
    while (!skip.Skips() && !start.Holds()) co_await RealSeconds{betweenLooks};
    start.Watch(false);
    skip.Watch(false);
    skip.Skips() ? CompleteTutorial() : StartTutorial();
}

void TutorialPlayer::StartTutorial() {
    currentStepIndex = 0;
    completedStepsTutorials = tutorialSave->Get<std::vector<int>>(GetStepsKey());
    LoadRest(*currentTutorial, GetStepsKey());
    StartRoutine(PlaySteps());
}

// ---- the steps

bool TutorialPlayer::IsToBePlayed() const {
    if (!IsCompleted(currentStepIndex)) return true;
    return std::ranges::any_of(CurrentStep()->Dependents, [&](auto& other) {
        int index = currentTutorial->GetIndex(other);
        return index >= 0 && !IsCompleted(index);
    });
}

Routine TutorialPlayer::PlaySteps() {
    for (; currentStepIndex < int(currentTutorial->Steps.size()); ++currentStepIndex) {
        std::exception_ptr failure;
        try {
            phase = "start";
            if (IsToBePlayed()) co_await PlayStep(CurrentStep());
        } catch (...) {
            failure = std::current_exception();
        }
        if (failure) RecoverFailedStep(failure);
    }
    LeaveScreen();
    CompleteTutorial();
}

Routine TutorialPlayer::PlayStep(Ref<TutorialStep> step) {
    Slot skip{step->SkipConditionType, step->SkipCondition};
    skip.HoldsFromNow();
    if (skip.Skips()) co_return;
    co_await WaitStart(step);
    if (skip.Skips()) co_return;
    StartStep(step);
    co_await WaitEnd(step);
    if (wayBack >= 0) {
        TakeBack();
        currentStepIndex = wayBack - 1;
        co_return;
    }
    phase = "end";
    EndStep(step);
}

int TutorialPlayer::FindWayBack() const {
    constexpr float patience = 30;  // seconds that the player may stay away before he is led back
    if (secondsAstray < patience) return -1;
    for (int i = currentStepIndex; i-- > 0;) {
        auto& earlier = *currentTutorial->Steps[i];
        Slot start{earlier.StartConditionType, earlier.StartCondition};
        if (Contains(earlier.Dependents, CurrentStep()) && !IsUnwanted(earlier) && start.Holds() && earlier.IsInReach()) return i;
    }
    return -1;
}

/// Waits until the step's StartCondition holds and it may be shown; ends one frame after that.
Routine TutorialPlayer::WaitStart(Ref<TutorialStep> step) {
    Slot start{step->StartConditionType, step->StartCondition}, skip{step->SkipConditionType, step->SkipCondition};
    auto maySpeak = [&] { return MaySpeak() && !IsUnwanted(*step); };
    if (!start.HoldsFromNow() || !maySpeak()) {
        LeaveScreen();
        start.Watch(true);
        skip.Watch(true);
        while (!skip.Skips() && !(start.Holds() && maySpeak())) co_await RealSeconds{betweenLooks};
        start.Watch(false);
        skip.Watch(false);
    }
    if (!step->ShowsAnything()) LeaveScreen();  // the step only watches what the player does
    else if (!skip.Skips()) TakeScreen();       // at once: of several tutorials that wait for the same moment only one may begin
    co_await NextFrame{};
}

Routine TutorialPlayer::WaitEnd(Ref<TutorialStep> step) {
    Slot end{step->EndConditionType, step->EndCondition};
    if (!end.HoldsFromNow()) {
        end.Watch(true);
        while (!(MaySpeak() && end.Holds()) && (wayBack = FindWayBack()) < 0) {
            if (step->LoopAction) for (auto& action : step->LoopActions) action->Update();
            KeepShown(*step);
            co_await NextFrame{};
        }
        end.Watch(false);
    }
    co_await NextFrame{};
}

void TutorialPlayer::StartStep(const Ref<TutorialStep>& step) {
    begun = step;  // it is shown as soon as its targets are in reach and at rest
    wayBack = -1;
    wasLeft = false;
    secondsAstray = secondsOutOfReach = secondsToLook = 0;
    WhenStepStarts().Raise(GetPackName(), currentTutorial, step);
    if (step->Actions) Act("invoke tutorial start actions", [&] { step->OnStart.Invoke(); });
    if (step->TutorialActions) RunActions(step->StartTutorialActions, "start");
    if (step->LoopAction) ForLoops(*step, "start", &TutorialLoopAction::StartLoop);
    for (auto& other : step->CompleteOthers) CompleteStep(other);
}

void TutorialPlayer::EndStep(const Ref<TutorialStep>& step) {
    WhenStepEnds().Raise(GetPackName(), currentTutorial, step);
    if (step->MarkAsComplete) CompleteStep(step);
    ForgetRefusal();
    Withdraw(*step);
    if (step->Actions) Act("invoke tutorial end actions", [&] { step->OnEnd.Invoke(); });
    if (step->TutorialActions) RunActions(step->EndTutorialActions, "end");
    if (step->LoopAction) ForLoops(*step, "end", &TutorialLoopAction::EndLoop);
    begun = nullptr;
}

/// Runs an action of a step. A window that the action opens comes at once, without waiting for a LevelBreak.
void TutorialPlayer::Act(std::string_view what, const std::function<void()>& does) {
    LevelBreak::GoOn([&] { SafeExecute(what, does); });
}

void TutorialPlayer::RunActions(const std::vector<Ref<TutorialAction>>& actions, std::string_view moment) {
    for (std::size_t i = 0; i < actions.size(); ++i)
        Act(fmt::format("run tutorial {} action {}", moment, i), [&] { actions[i]->DoAction(currentStepIndex, currentTutorial->TutorialName); });
}

void TutorialPlayer::ForLoops(const TutorialStep& step, std::string_view moment, void (TutorialLoopAction::*does)()) {
    for (std::size_t i = 0; i < step.LoopActions.size(); ++i)
        SafeExecute(fmt::format("{} tutorial loop action {}", moment, i), [&] { ((*step.LoopActions[i]).*does)(); });
}

void TutorialPlayer::CompleteStep(const Ref<TutorialStep>& step) {
    int index = currentTutorial->GetIndex(step);
    if (index < 0 || IsCompleted(index)) return;
    completedStepsTutorials.push_back(index);
    SafeExecute("save completed tutorial step", [&] { tutorialSave->Set(GetStepsKey(), completedStepsTutorials); });
    SafeExecute("raise completed tutorial step", [&] { OnStepCompleted(); });
}

// ---- when it doesn't go on

/// Skips a step that is missing or has thrown an exception; it counts as completed.
void TutorialPlayer::RecoverFailedStep(std::exception_ptr failure) {
    Ref<TutorialStep> step = CurrentStep();
    Log::Error("TutorialManager failed while {}ing tutorial step. Tutorial: {}, Step: {}, StepName: {}. Attempting recovery.", phase,
               currentTutorial->TutorialName, currentStepIndex, step ? step->name : "");
    LogFailure("a tutorial", failure);
    TakeBack();
    if (step && step->MarkAsComplete) CompleteStep(step);
}

void TutorialPlayer::TakeBack() {
    Ref<TutorialStep> step = std::exchange(begun, nullptr);
    if (!step) return;
    Withdraw(*step);
    if (step->LoopAction) ForLoops(*step, "end", &TutorialLoopAction::EndLoop);
}

/// Ends the current step, also one that still waits for its StartCondition: that one's end actions run, too.
void TutorialPlayer::Stop() {
    StopRoutines();
    if (Ref<TutorialStep> step = CurrentStep()) {
        WhenStepEnds().Raise(GetPackName(), currentTutorial, step);
        if (step->Actions) step->OnEnd.Invoke();
        if (step->TutorialActions) RunActions(step->EndTutorialActions, "end");
    }
    PutAside();
}

/// Leaves all as it would be after a restart of the game.
void TutorialPlayer::PutAside() {
    StopRoutines();
    if (!currentTutorial) return;
    Slot{currentTutorial->StartConditionType, currentTutorial->StartCondition}.Watch(false);
    Slot{currentTutorial->SkipConditionType, currentTutorial->SkipCondition}.Watch(false);
    if (Ref<TutorialStep> step = CurrentStep()) {
        Slot{step->StartConditionType, step->StartCondition}.Watch(false);
        Slot{step->SkipConditionType, step->SkipCondition}.Watch(false);
        Slot{step->EndConditionType, step->EndCondition}.Watch(false);
    }
    TakeBack();
    LeaveScreen();
    currentTutorial = nullptr;
    currentStepIndex = 0;
}

void TutorialPlayer::OnDestroy() {
    TakeBack();
    LeaveScreen();
}
