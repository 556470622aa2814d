// The window of the perseverance ladder, and the button that opens it. The steps are part of the window's template in content.
#pragma once
#include "engine/time/Interval.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;
class PerseveranceManager;
class ScrollView;

class UIPerseveranceSteps : public UIGenericWindow {
public:
    Usual<PerseveranceManager> perseveranceManager;
    Needed<Label> refreshTimeText;
    Needed<ScrollView> scrollRect;

    FIELDS(UIPerseveranceSteps, UIGenericWindow, perseveranceManager, refreshTimeText, scrollRect)

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnFrame() override;

private:
    float cont = 0;  // real seconds since it was opened, for analytics
};

/// The button that opens the window. It appears when the ladder is unlocked, and shows the time left in the cycle.
class UIButtonPerseveranceSteps : public Component {
public:
    Usual<PerseveranceManager> perseveranceManager;
    Needed<SceneObject> button;
    Ref<Label> refreshTime;

    FIELDS(UIButtonPerseveranceSteps, Component, perseveranceManager, button, refreshTime)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ShowButton();
    Interval cont = Interval::FromNowOn(0.5f);
};
