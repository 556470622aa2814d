#include "game/allies/screens/UIPopupAlliesDiscard.h"
#include "engine/object/World.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIPopupAlliesDiscard);

void UIPopupAlliesDiscard::OnFirstFrame() {
    TheAllies().openPopupDiscard->Register(this, &UIPopupAlliesDiscard::Open);
    cancelButton->SetupOnClick([this] { OnClickCancel(); });
    confirmButton->SetupOnClick([this] { OnClickConfirm(); });
}

void UIPopupAlliesDiscard::OnOpen() {
    isConfirmed = false;
    TheWorld().DestroyChildren(*cards);
    for (auto& ally : TheRoster().AlliesToDiscard()) templateAllyDiscard->Instantiate(cards.Get()).Get<UIAllyCard>()->Show(ally);
}

void UIPopupAlliesDiscard::OnClickConfirm() {
    isConfirmed = true;
    TheRoster().ConfirmDiscard();
    Close();
}

/// Closing the popup in any other way, such as by a tap beside it or the back key, also means no.
void UIPopupAlliesDiscard::OnClose() { if (!isConfirmed) TheAllies().onCancelDiscardAllies->Raise(); }
