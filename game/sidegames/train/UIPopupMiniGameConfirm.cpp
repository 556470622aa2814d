#include "game/sidegames/train/UIPopupMiniGameConfirm.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/sidegames/SidegamesBoard.h"

REGISTER(UIPopupMiniGameConfirm);
REGISTER_AS(SharedEvent<PopupMiniGameConfirmData>, PopupMiniGameConfirmEvent);

void UIPopupMiniGameConfirm::OnStart() {
    QuestionWindow::OnStart();
    TheSidegames().openMiniGameConfirm->Register(this, &UIPopupMiniGameConfirm::Show);
}

void UIPopupMiniGameConfirm::Show(const PopupMiniGameConfirmData& request) {
    description2Text->SetText(request.Description2);
    highscore->SetText(request.Highscore);
    Ask(request.Question);
}
