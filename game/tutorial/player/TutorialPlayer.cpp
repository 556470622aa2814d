#include "game/tutorial/player/TutorialPlayer.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/data/TutorialAction.h"
#include "game/tutorial/data/TutorialCondition.h"
#include "game/tutorial/data/TutorialLoopAction.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"

Ref<TutorialStep> TutorialPlayer::CurrentStep() const {
    bool isThere = currentTutorial && currentStepIndex >= 0 && currentStepIndex < int(currentTutorial->Steps.size());
    return isThere ? currentTutorial->Steps[std::size_t(currentStepIndex)] : nullptr;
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

template <class Slot>
static bool Holds(const Slot& slot) {
    return slot.type == TutorialConditionType::None || !slot.condition || slot.condition->IsConditionCompleted();
}

/// Counting from now.
template <class Slot>
static bool HoldsFromNow(const Slot& slot) {
    if (slot.type == TutorialConditionType::Condition && slot.condition) slot.condition->ResetCondition();
    return Holds(slot);
}

/// An empty slot never skips.
template <class Slot>
static bool IsSkipped(const Slot& slot) {
    return slot.type == TutorialConditionType::Condition && slot.condition && slot.condition->IsConditionCompleted();
}

template <class Slot>
static void Watch(const Slot& slot, bool isOn) {
    if (slot.type == TutorialConditionType::Condition && slot.condition) isOn ? slot.condition->StartCondition() : slot.condition->StopCondition();
}

void TutorialPlayer::Consider(const Ref<TutorialSet>& tutorial) {
    currentTutorial = tutorial;
    currentStepIndex = 0;
    if (!tutorial) return;
    Slot start{tutorial->StartConditionType, tutorial->StartCondition}, skip{tutorial->SkipConditionType, tutorial->SkipCondition};
    HoldsFromNow(skip);
    if (IsSkipped(skip)) CompleteTutorial();
    else if (HoldsFromNow(start)) StartTutorial();
    else StartRoutine(WaitForTutorial(start, skip));
}

Routine TutorialPlayer::WaitForTutorial(Slot start, Slot skip) {
    Watch(start, true);
    while (!IsSkipped(skip) && !Holds(start)) co_await NextFrame{};
    Watch(start, false);
    IsSkipped(skip) ? CompleteTutorial() : StartTutorial();
}

void TutorialPlayer::StartTutorial() {
    currentStepIndex = 0;
    completedStepsTutorials = save->Get<std::vector<int>>(GetStepsKey());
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
    HoldsFromNow(skip);
    if (IsSkipped(skip)) co_return;
    co_await WaitStart(step);
    if (IsSkipped(skip)) co_return;
    StartStep(step);
    co_await WaitEnd(step);
    phase = "end";
    EndStep(step);
}

/// Ends in the frame after the one that saw the condition hold. Meanwhile others may have their say.
Routine TutorialPlayer::WaitStart(Ref<TutorialStep> step) {
    Slot start{step->StartConditionType, step->StartCondition}, skip{step->SkipConditionType, step->SkipCondition};
    if (!HoldsFromNow(start) || !MaySpeak()) {
        LeaveScreen();
        Watch(start, true);
        while (!IsSkipped(skip) && !(Holds(start) && MaySpeak())) co_await NextFrame{};
        Watch(start, false);
    }
    co_await NextFrame{};
}

Routine TutorialPlayer::WaitEnd(Ref<TutorialStep> step) {
    Slot end{step->EndConditionType, step->EndCondition};
    if (!HoldsFromNow(end)) {
        Watch(end, true);
        while (!Holds(end)) {
            if (step->LoopAction) for (auto& action : step->LoopActions) action->Update();
            KeepShown(*step);
            co_await NextFrame{};
        }
        Watch(end, false);
    }
    co_await NextFrame{};
}

void TutorialPlayer::StartStep(const Ref<TutorialStep>& step) {
    begun = step;
    SafeExecute("raise tutorial start event", [&] { WhenStepStarts().Raise(GetPackName(), currentTutorial, step); });
    isShown = CanShow(*step);
    if (isShown) Hold(*step);
    if (step->Actions) SafeExecute("invoke tutorial start actions", [&] { step->OnStart.Invoke(); });
    if (step->TutorialActions) RunActions(step->StartTutorialActions, "start");
    if (isShown) Speak(*step);
    if (step->LoopAction) ForLoops(*step, "start", &TutorialLoopAction::StartLoop);
    for (auto& other : step->CompleteOthers) CompleteStep(other);
}

void TutorialPlayer::EndStep(const Ref<TutorialStep>& step) {
    SafeExecute("raise tutorial end event", [&] { WhenStepEnds().Raise(GetPackName(), currentTutorial, step); });
    if (step->MarkAsComplete) CompleteStep(step);
    Withdraw(*step);
    if (step->Actions) SafeExecute("invoke tutorial end actions", [&] { step->OnEnd.Invoke(); });
    if (step->TutorialActions) RunActions(step->EndTutorialActions, "end");
    if (step->LoopAction) ForLoops(*step, "end", &TutorialLoopAction::EndLoop);
    begun = nullptr;
}

void TutorialPlayer::RunActions(const std::vector<Ref<TutorialAction>>& actions, std::string_view moment) {
    for (std::size_t i = 0; i < actions.size(); ++i)
        SafeExecute(fmt::format("run tutorial {} action {}", moment, i), [&] { actions[i]->DoAction(currentStepIndex, currentTutorial->TutorialName); });
}

void TutorialPlayer::ForLoops(const TutorialStep& step, std::string_view moment, void (TutorialLoopAction::*does)()) {
    for (std::size_t i = 0; i < step.LoopActions.size(); ++i)
        SafeExecute(fmt::format("{} tutorial loop action {}", moment, i), [&] { ((*step.LoopActions[i]).*does)(); });
}

void TutorialPlayer::CompleteStep(const Ref<TutorialStep>& step) {
    int index = currentTutorial->GetIndex(step);
    if (index < 0 || IsCompleted(index)) return;
    completedStepsTutorials.push_back(index);
    SafeExecute("save completed tutorial step", [&] { save->Set(GetStepsKey(), completedStepsTutorials); });
    SafeExecute("raise completed tutorial step", [&] { OnStepCompleted(); });
}

// ---- when it doesn't go on

/// A step that is missing, or fails as a whole, is passed by and counts as done.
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

/// Only a step that has begun has anything to undo.
void TutorialPlayer::Stop() {
    StopRoutines();
    if (!currentTutorial) return;
    Watch(Slot{currentTutorial->StartConditionType, currentTutorial->StartCondition}, false);
    if (Ref<TutorialStep> step = CurrentStep()) {
        Watch(Slot{step->StartConditionType, step->StartCondition}, false);
        Watch(Slot{step->EndConditionType, step->EndCondition}, false);
    }
    if (begun) {
        WhenStepEnds().Raise(GetPackName(), currentTutorial, begun);
        if (begun->Actions) begun->OnEnd.Invoke();
        if (begun->TutorialActions) RunActions(begun->EndTutorialActions, "end");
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
