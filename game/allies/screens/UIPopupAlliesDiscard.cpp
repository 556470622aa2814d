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

/// A tap beside it and the back key mean no, too.
void UIPopupAlliesDiscard::OnClose() { if (!isConfirmed) TheAllies().onCancelDiscardAllies->Raise(); }
