// Sells one more row of the bench, wherever the list stands, and shows how many seats it has.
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
