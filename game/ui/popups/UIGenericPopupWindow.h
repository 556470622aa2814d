// The generic window for popups that the popup manager makes.
#pragma once
#include "game/ui/popups/PopupManager.h"
#include "game/ui/windows/UIGenericWindow.h"

class TabData;

class UIGenericPopupWindow : public UIGenericWindow, public IPopup {
public:
    void RequestShow() override { Open(); }
    FIELDS(UIGenericPopupWindow, UIGenericWindow)
};

/// Explains a section, and goes with it.
class UIInfo : public UIGenericPopupWindow {
public:
    Ref<TabData> tab;
    FIELDS(UIInfo, UIGenericPopupWindow, tab)
protected:
    void OnStart() override;
};
