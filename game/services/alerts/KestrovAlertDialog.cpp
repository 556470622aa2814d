#include "game/services/alerts/KestrovAlertDialog.h"
#include "engine/data/Registry.h"

void KestrovAlertDialog::OnOpen() {
    UIGenericWindow::OnOpen();
    IsAlertDialogOpen->SetValue(true);
}
void KestrovAlertDialog::OnClose() {
    UIGenericWindow::OnClose();
    IsAlertDialogOpen->SetValue(false);
}
