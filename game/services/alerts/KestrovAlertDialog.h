// Base class of the alerts about the player's session, which open over everything else: nobody seems to be there, or the network
// is gone. Only one of them is open at a time.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class KestrovAlertDialog : public UIGenericWindow {
public:
    Usual<SharedBool> IsAlertDialogOpen;
    Ref<SharedBool> IsDebugMessagesOn;
    Ref<SharedString> Message;  // the latest message for developers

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
