#include "game/sidegames/train/UIPopupMiniGameConfirm.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"

REGISTER(UIPopupMiniGameConfirm);
REGISTER_AS(SharedEvent<PopupMiniGameConfirmData>, PopupMiniGameConfirmEvent);

void UIPopupMiniGameConfirm::OnStart() {
    requestOpenPopupConfirm->Register(this, &UIPopupMiniGameConfirm::Show);
    if (requestClosePopupConfirm) requestClosePopupConfirm->Register(this, &UIPopupMiniGameConfirm::Close);
    positiveButton->SetupOnClick([this] { End(data.PositiveAction); });
    negativeButton->SetupOnClick([this] { End(data.NegativeAction); });
}

void UIPopupMiniGameConfirm::Show(const PopupMiniGameConfirmData& request) {
    data = request;
    titleText->SetText(data.Title);
    descriptionText->SetText(data.Description);
    description2Text->SetText(data.Description2);
    highscore->SetText(data.Highscore);
    Open();
    positiveButton->SetButtonColor(data.PositiveButtonColor);
    positiveButton->UpdateTitleText(data.PositiveButton);
    negativeButton->UpdateTitleText(data.NegativeButton);
    negativeButton->SetActive(!data.DisableNegativeButton);
}

void UIPopupMiniGameConfirm::End(std::function<void()> action) {
    Close();
    if (action) action();
}
