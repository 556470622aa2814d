// Sells one more row of the bench, wherever the list stands.
#pragma once
#include "game/ui/windows/UIWindow.h"

class BenchManager;
class TabData;

class UIPopupBenchRows : public UIWindow {
public:
    Usual<BenchManager> benchManager{"Bench"};
    Usual<TabData> alliesTab;
    Usual<SharedVoidEvent> openPopupBenchRows;
    FIELDS(UIPopupBenchRows, UIWindow, benchManager, alliesTab, openPopupBenchRows)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;
};
