// Windows that are due when the game opens come one after the other: the next one when the one before it has been closed.
#pragma once
#include "game/ui/windows/UIWindow.h"

/// A candidate. Without a condition it is always due.
struct OpenWindow {
    Ref<UIWindow> Window;
    Ref<SharedBool> ConditionVariable;

    bool CanOpen() const { return !ConditionVariable || ConditionVariable->GetValue(); }
    FIELDS(OpenWindow, NoBase, Window, ConditionVariable)
};

class OpenUIOrderManager : public Component {
public:
    std::vector<OpenWindow> ArrayOrdered;
    float delay = 0.5f;  // true seconds before each

    Event<> OnFinish;
    void Stop();

    FIELDS(OpenUIOrderManager, Component, ArrayOrdered, delay)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLoaded();
    bool IsFree() const;
    void Finish();
    Routine OpenAll();

    std::vector<Ref<UIWindow>> orderedWindows;
    Ref<UIWindow> current;
    Routines::Id opening{};
    bool hasBegun = false;
};

/// Sets a button by a value whenever it appears.
class SetButtonInteractable : public Component {
public:
    Needed<SharedBool> variable;
    bool targetValue = true;
    FIELDS(SetButtonInteractable, Component, variable, targetValue)
protected:
    void OnEnable() override;
};
