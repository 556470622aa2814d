#include "game/save/versions/UIPatchNotes.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/save/versions/PatchNotesData.h"

REGISTER(UIPatchNotes);

void UIPatchNotes::OnStart() {
    configuration->CheckCanShow();
    versionText->SetLocalized(configuration->Title, configuration->GetVersion());
    notesText->SetLocalized(configuration->Notes);
}

void UIPatchNotes::OnOpen() {
    UIGenericWindow::OnOpen();
    if (scroll) scroll->ScrollToTop();
    openCloseButtonAnimation->GetObject().SetActive(false);
    After(this, configuration->TimeToShowCloseButton, Clock::Real, [this] { if (IsOpen()) openCloseButtonAnimation->PopIn(); });
}

void UIPatchNotes::OnClose() {
    configuration->OnShow();
    UIGenericWindow::OnClose();
}
