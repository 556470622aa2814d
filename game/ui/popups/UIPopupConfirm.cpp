/*
 * Shows a question with two answers and runs the action of the chosen one. Ask copies the request
 * into data, and the click handlers from OnStart read it only when pressed, so they serve every
 * later question. UIPopupConfirm connects this to the interface's events.
 * UIPopupConfirmAccountDelete works apart from it: it gets its action with each Show and doesn't
 * close itself on the click.
 */
#include "game/ui/popups/UIPopupConfirm.h"
#include "engine/data/Registry.h"
#include "engine/ui/Closer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/render/StillPicture.h"

REGISTER(QuestionWindow);
REGISTER(UIPopupConfirm);
REGISTER(UIPopupConfirmAccountDelete);
REGISTER_AS(SharedEvent<PopupConfirmData>, PopupConfirmDataEvent);

void QuestionWindow::OnStart() {
    positiveButton->SetupOnClick([this] { End(data.PositiveAction); });
    negativeButton->SetupOnClick([this] { End(data.NegativeAction); });
}

void QuestionWindow::Ask(const PopupConfirmData& request) {
    data = request;
    titleText->SetText(data.Title);
    descriptionText->SetText(data.Description);
    if (panel) panel->SetActive(data.Panel != nullptr);
    if (picture && data.Panel) StillPicture::Show(*picture, data.Panel);
    positiveButton->SetButtonColor(data.PositiveButtonColor);
    positiveButton->UpdateTitleText(data.PositiveButton);
    negativeButton->UpdateTitleText(data.NegativeButton);
    negativeButton->SetActive(!data.DisableNegativeButton);
    if (auto* key = positiveButton->Get<BackKey>()) key->SetEnabled(data.DisableNegativeButton);  // then it is the only answer
    // By default both DisableNegativeButton and CanWait are false, so the back key gives the
    // negative answer. With CanWait the Closer takes over.
    if (auto* key = negativeButton->Get<BackKey>()) key->SetEnabled(!data.CanWait);
    if (auto* closer = GetObject().GetInChildren<Closer>(true)) closer->SetEnabled(data.CanWait);
    Open();
}

void QuestionWindow::End(const std::function<void()>& action) {
    auto does = action;  // a copy: it may ask the next question, which replaces data
    // Closes before the action runs: if that asks the next question, closing afterwards would shut
    // the new one.
    Close();
    if (does) does();
}

void UIPopupConfirm::OnStart() {
    QuestionWindow::OnStart();
    TheInterface().openConfirm->Register(this, &UIPopupConfirm::Ask);
    TheInterface().closeConfirm->Register(this, &UIWindow::Close);
}

void UIPopupConfirmAccountDelete::Show(std::function<void()> onConfirm) {
    confirmButton->SetupOnClick(std::move(onConfirm));
    Open();
}
