// The three base classes of tutorial conditions. A new condition derives from one, and says what it listens to and when it holds.
#pragma once
#include "engine/shared/Hear.h"
#include "engine/time/Tween.h"
#include "game/tutorial/data/TutorialCondition.h"

/// Holds once an event has come after StartCondition().
class LatchedCondition : public TutorialCondition {
public:
    float timeToStartTrigger = 0;  // real seconds after the start in which it doesn't listen yet

    bool IsConditionCompleted() const override { return raised && stopped; }
    void StartCondition() override;
    void StopCondition() override;
    void ResetCondition() override { raised = stopped = false; }

    FIELDS(LatchedCondition, TutorialCondition, timeToStartTrigger)

protected:
    virtual void Listen(bool isOn) = 0;
    template <class Source>
    void Hear(Source& source, bool isOn) {
        ::Hear(source, isOn, this, &LatchedCondition::OnHeard);
    }

    void OnHeard();

private:
    void StartTrigger() { Listen(true); }

    bool raised = false, stopped = false;
    Tween start;
};

/// Holds while a value is as wanted, and looks again whenever it changes.
class WatchedCondition : public TutorialCondition {
public:
    void StartCondition() override { Listen(true); }
    void StopCondition() override { Listen(false); }
    void ResetCondition() override {}

    FIELDS(WatchedCondition, TutorialCondition)

protected:
    virtual void Listen(bool isOn) = 0;
    template <class Source>
    void Hear(Source& source, bool isOn) {
        ::Hear(source, isOn, this, &WatchedCondition::Check);
    }
    void Check() { if (IsConditionCompleted()) Complete(); }
};

/// Listens to nothing and never raises onCompleteCondition: it can only be asked.
class PolledCondition : public TutorialCondition {
public:
    void StartCondition() override {}
    void StopCondition() override {}
    void ResetCondition() override {}
    FIELDS(PolledCondition, TutorialCondition)
};
