/*
 * Shows the state of a TimedSupply on its button by asking it once a second. A tap collects and
 * refreshes at once, so the button doesn't stay tappable until the next check.
 */
#include "game/store/supplies/UITimedSupply.h"
#include "game/core/library/Utility.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UITimedSupply);

void UITimedSupply::OnFirstFrame() {
    button->SetupOnClick([this] {
        timedSupply->Collect();
        UpdateButton();
    });
}

void UITimedSupply::OnFrame() {
    if (update.IsDue()) UpdateButton();
}

void UITimedSupply::UpdateButton() {
    bool canCollect = timedSupply->CanCollect();
    button->SetInteractable(canCollect);
    button->UpdateTitleText(canCollect ? "ui.Claim"_text.Get() : Utility::ShortTime(timedSupply->TimeLeft().TotalSeconds()));
    if (alert) alert->SetActive(canCollect);
}
