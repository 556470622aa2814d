#include "game/ui/popups/UIPopupConfirm.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"

REGISTER(UIPopupConfirm);
REGISTER(UIPopupConfirmAccountDelete);
REGISTER_AS(SharedEvent<PopupConfirmData>, PopupConfirmDataEvent);

void UIPopupConfirm::OnStart() {
    requestOpenPopupConfirm->Register(this, &UIPopupConfirm::Show);
    if (requestClosePopupConfirm) requestClosePopupConfirm->Register(this, &UIWindow::Close);
    positiveButton->SetupOnClick([this] { End(data.PositiveAction); });
    negativeButton->SetupOnClick([this] { End(data.NegativeAction); });
}

/// A request that comes while it is open takes the place of the one before.
void UIPopupConfirm::Show(const PopupConfirmData& request) {
    data = request;
    titleText->SetText(data.Title);
    descriptionText->SetText(data.Description);
    positiveButton->SetButtonColor(data.PositiveButtonColor);
    positiveButton->UpdateTitleText(data.PositiveButton);
    negativeButton->UpdateTitleText(data.NegativeButton);
    negativeButton->SetActive(!data.DisableNegativeButton);
    Open();
}

void UIPopupConfirm::End(const std::function<void()>& action) {
    auto does = action;  // it may ask the next question
    Close();
    if (does) does();
}

void UIPopupConfirmAccountDelete::Show(std::function<void()> onConfirm) {
    confirmButton->SetupOnClick(std::move(onConfirm));
    Open();
}
