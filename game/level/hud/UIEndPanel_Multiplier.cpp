#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/level/hud/FactorTokens.h"
#include "game/level/hud/UIEndPanel.h"
#include "game/level/hud/UIMultiplierButton.h"
#include "game/level/run/LevelMultiplierManager.h"

void UIEndPanel::HideOffer() {
    offerLevelMultiplier = false;
    levelMultiplierPanel->GetObject().SetActive(false);
}

/// One bought factor is used up: what it adds flies over to the award piece by piece, which counts up.
Routine UIEndPanel::MultiplyLevel(float delay, bool consumes) {
    auto& stock = *levelMultiplierManager;
    stock.SetWatchedLevelMultiplier(false);
    co_await Seconds{delay};
    int factor = stock.Multiplier();
    multipliedAward = BaseAward();
    ShowStock();
    bankLevelMultiplier->SetActive(!stock.IsFree());
    buttonLevelMultiplier->PopIn();
    co_await FlyToAward({multiplierTitle, &buttonLevelMultiplier->GetObject(), dropFactorTokens, dropPool}, multipliedAward, factor);
    multiplierTitle->SetText(LOC_LevelMultiplier.Get());
    ShowAward(multipliedAward * float(factor));
    co_await Seconds{2};
    if (isSettled) co_return;  // it was paid without
    if (consumes) stock.UseMultiplier();
    ShowStock();
    ReceiveAward(factor);
    buttonLevelMultiplier->PopOut();
    RequestNewLevel();
}

void UIEndPanel::ShowStock() {
    amountMultiplierText->SetText(std::to_string(levelMultiplierManager->AmountLevelMultiplier()));
}

void UIEndPanel::OnEndDropLevelMultiplier(const Ref<KV_Drop>& token) {
    if (token) ShowAward(multipliedAward * token->Value());
}

/// The purchase itself fills the stock. One that comes after the award was paid, or before the panel opens, does no more than that.
void UIEndPanel::OnPurchaseLevelMultiplier() {
    if (isSettled || isLeaving || !panelWin->IsActive()) return;
    goingOn.Kill();
    multiplierButton->StopAnimation();
    HideOffer();
    ShowMultiplierButton(false);
    if (nextButton) nextButton->GetObject().SetActive(false);  // it would take the plain award
    StartRoutine(MultiplyLevel(0.1f, false));
}
