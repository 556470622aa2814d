// The perseverance ladder's window, and what leads to it. The steps themselves stand in the window's layout.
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
    float cont = 0;  // true seconds that it has been open
};

/// There once the ladder has opened, with the time that its cycle still lasts.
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
