// Windows that are due when the game opens. Content lists them; each has its turn in a break between levels, the first at once.
#pragma once
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/UIWindow.h"

/// A candidate. Without a condition it is always due.
struct OpenWindow {
    Ref<UIWindow> Window;
    Ref<SharedBool> ConditionVariable;
    Occasion occasion = Occasion::Gift;

    bool CanOpen() const { return !ConditionVariable || ConditionVariable->GetValue(); }
    FIELDS(OpenWindow, NoBase, Window, ConditionVariable, occasion)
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
