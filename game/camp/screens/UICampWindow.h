// What the camp's own windows have in common: they hold the battle, and close with the camp.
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
