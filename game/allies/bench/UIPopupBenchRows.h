// The popup that sells one more row of the bench, without scrolling to the list's end, and shows how many of its places are taken.
#pragma once
#include "game/ui/windows/UIWindow.h"

class AlliesManager;
class BenchManager;
class Label;
class TabData;

class UIPopupBenchRows : public UIWindow {
public:
    UIPopupBenchRows() { pauseGame = true; }
    Usual<TabData> alliesTab;
    Needed<Label> seats;
    FIELDS(UIPopupBenchRows, UIWindow, alliesTab, seats)

protected:
    void OnFirstFrame() override;
    void OnOpen() override { ShowSeats(); }

private:
    void ShowSeats();
};
