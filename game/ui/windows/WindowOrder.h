// Windows that are due when the game opens come one after the other, each once the one before has closed. Content lists them.
#pragma once
#include "engine/time/Routine.h"
#include "game/ui/windows/UIWindow.h"

/// A candidate. Without a condition it is always due.
struct OpenWindow {
    Ref<UIWindow> Window;
    Ref<SharedBool> ConditionVariable;

    bool CanOpen() const { return !ConditionVariable || ConditionVariable->GetValue(); }
    FIELDS(OpenWindow, NoBase, Window, ConditionVariable)
};

class WindowOrder {
public:
    float delay = 0;  // true seconds before each, in a level that is played
    std::vector<Ref<UIWindow>> orderedWindows;
    Event<> OnFinish;

    explicit WindowOrder(const Object* owner = nullptr) : routines(owner) {}
    void StartWindowSequence();
    void Stop();  // closes the one that is open

private:
    Routine OpenAll();

    Ref<UIWindow> current;
    Routines routines;
};

class OpenUIOrderManager : public Component {
public:
    std::vector<OpenWindow> ArrayOrdered;
    float delay = 1;
    FIELDS(OpenUIOrderManager, Component, ArrayOrdered, delay)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLoaded();
    WindowOrder order{this};
};
