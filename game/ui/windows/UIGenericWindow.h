// The window for all that needs no code of its own: it opens on an event, may hold the battle, and may close itself when
// nobody touches anything.
#pragma once
#include "game/ui/windows/UIWindow.h"

class Button;
class KV_Sequence;

class UIGenericWindow : public UIWindow {
public:
    bool autoClose = false;
    float autoCloseTime = 20;  // true seconds without any input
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
    void CloseIfUnused();  // for who has frames of his own

private:
    float inactivityTimer = 0;
};
