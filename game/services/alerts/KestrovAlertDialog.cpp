#include "game/services/alerts/KestrovAlertDialog.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

void KestrovAlertDialog::OnOpen() {
    UIGenericWindow::OnOpen();
    IsAlertDialogOpen->SetValue(true);
}
void KestrovAlertDialog::OnClose() {
    UIGenericWindow::OnClose();
    IsAlertDialogOpen->SetValue(false);
}

void KestrovAlertDialog::MessageToPrint(const std::string& text) {
    SetIfSet(Message, text);
    if (IsOn(IsDebugMessagesOn)) Log::Info("{}", text);
}
