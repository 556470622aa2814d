// Base of the camp's own windows: they pause the battle while they are open, and close with the camp's tab.
#pragma once
#include "game/ui/windows/UIWindow.h"

class TabData;

class UICampWindow : public UIWindow {
public:
    UICampWindow() { pauseGame = true; }
    Usual<TabData> campTab;
    FIELDS(UICampWindow, UIWindow, campTab)

protected:
    void OnFirstFrame() override;
};
