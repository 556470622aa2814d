// Opens the windows that are due when the game starts, one after the other, each once the one before has closed. Content lists them.
#pragma once
#include "game/ui/windows/UIWindow.h"

/// A candidate. Without a condition it is always due.
struct OpenWindow {
    Ref<UIWindow> Window;
    Ref<SharedBool> ConditionVariable;

    bool CanOpen() const { return Window && (!ConditionVariable || ConditionVariable->GetValue()); }
    FIELDS(OpenWindow, NoBase, Window, ConditionVariable)
};

class OpenUIOrderManager : public Component {
public:
    std::vector<OpenWindow> ArrayOrdered;
    FIELDS(OpenUIOrderManager, Component, ArrayOrdered)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelLoaded();
};
