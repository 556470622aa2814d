// The class of all windows that need no code of their own: it opens on an event, may hold the battle, and may close itself when the
// player touches nothing.
#pragma once
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_Sequence;

class UIGenericWindow : public UIWindow {
public:
    bool autoClose = false;
    float autoCloseTime = 20;  // real seconds without any input
    Ref<Button> buttonClose;
    Ref<KV_Sequence> openAnimation, closeAnimation;
    Ref<SharedVoidEvent> openPopup;

    FIELDS(UIGenericWindow, UIWindow, autoClose, autoCloseTime, buttonClose, openAnimation, closeAnimation, openPopup)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;
    virtual void OnStart() {}
    void CloseIfUnused();  // for subclasses with an OnFrame() of their own

private:
    float inactivityTimer = 0;
};
