// The generic window for popups that the PopupManager makes.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/windows/UIGenericWindow.h"

class Element;
class TabData;

class UIGenericPopupWindow : public UIGenericWindow, public IPopup {
public:
    void RequestShow() override { Open(); }
    FIELDS(UIGenericPopupWindow, UIGenericWindow)
};

/// Explains a section, and closes with it.
class UIInfo : public UIGenericPopupWindow {
public:
    Ref<TabData> tab;
    Ref<SharedSceneObject> infoButton;  // the button on the section's screen that opens this
    Ref<Element> panel;
    void BackToInfoButton();
    void ExitInfoButton();
    FIELDS(UIInfo, UIGenericPopupWindow, tab, infoButton, panel)
    OPERATIONS(UIInfo, BackToInfoButton, ExitInfoButton)
protected:
    void OnStart() override;
};
