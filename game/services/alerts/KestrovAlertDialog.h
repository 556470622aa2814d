// What the game says over everything else about the player's session: that nobody seems to be there, or that the network is gone.
// There is one such alert at a time.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class KestrovAlertDialog : public UIGenericWindow {
public:
    Usual<SharedBool> IsAlertDialogOpen;
    Ref<SharedBool> IsDebugMessagesOn;
    Ref<SharedString> Message;  // the latest of them

    virtual void OpenAlertDialog() { if (!IsAlertOpened()) Open(); }
    virtual void CloseAlertDialog() { if (IsOpen()) Close(); }
    bool IsAlertOpened() const { return IsAlertDialogOpen->GetValue(); }

    FIELDS(KestrovAlertDialog, UIGenericWindow, IsAlertDialogOpen, IsDebugMessagesOn, Message)
    OPERATIONS(KestrovAlertDialog, OpenAlertDialog, CloseAlertDialog)

protected:
    void OnOpen() override;
    void OnClose() override;
    void MessageToPrint(const std::string&);
};
