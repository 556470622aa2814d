// Makes wired calls once all processes are done. A LoadProgressBar shows how many are.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/shared/SceneLocal.h"

class Label;
class Picture;

// Counts from its first frame until a step finds all flags set at the same time, then makes the
// calls and stops counting.
class ProcessCompletionAlert : public Component {
public:
    std::vector<Needed<DoneFlag>> processesToWait;
    CallList<> OnAllProcessesFinish;

    int AmountProcess() const { return int(processesToWait.size()); }
    // As of the last counting step; it no longer changes once the calls were made.
    int AmountProcessFinished() const { return amountProcessFinished; }

    FIELDS(ProcessCompletionAlert, Component, processesToWait, OnAllProcessesFinish)

protected:
    void OnFirstFrame() override { check = true; }
    void OnStep() override;

private:
    // Cleared before the calls are made, so that they aren't repeated in the next step.
    bool check = false;
    int amountProcessFinished = 0;
};

class LoadProgressBar : public Component {
public:
    Needed<ProcessCompletionAlert> processCompletion;
    Needed<Picture> fillBar;
    // Optional: without it the bar still fills.
    Ref<Label> textPerc;

    std::string GetPerc() const;

    FIELDS(LoadProgressBar, Component, processCompletion, fillBar, textPerc)

protected:
    void OnFirstFrame() override;
    void OnStep() override;

private:
    // The count that the bar last moved towards; 0 matches the bar emptied in OnFirstFrame.
    int oldAmountProcessFinished = 0;
};

/// A bar that fills within a fixed time, independent of any process.
class LoadingAdsBar : public Component {
public:
    float timeAnimation = 2;
    Needed<Picture> fillBar;
    Ref<Label> textPerc;

    std::string GetPerc() const;

    FIELDS(LoadingAdsBar, Component, timeAnimation, fillBar, textPerc)

protected:
    void OnEnable() override;
};
