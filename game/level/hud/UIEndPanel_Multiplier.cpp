#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/level/hud/UIEndPanel.h"
#include "game/level/hud/UIMultiplierButton.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/store/VIPReward.h"

void UIEndPanel::SetShown(const Ref<KV_UtilityAnimations>& what, bool isShown) { if (what) what->GetObject().SetActive(isShown); }

bool UIEndPanel::IsMultiplied() const { return levelMultiplierManager->MultiplierActive() || Subscribed(VIPRewardType::LevelMultiplier); }

void UIEndPanel::HideOffer() {
    offerLevelMultiplier = false;
    SetShown(levelMultiplierPanel, false);
}

/// One bought factor is used up: what it adds flies over to the award piece by piece, which counts up.
Routine UIEndPanel::MultiplyLevel(float delay, bool consumes) {
    auto& stock = *levelMultiplierManager;
    stock.SetWatchedLevelMultiplier(false);
    co_await Seconds{delay};
    int factor = stock.Multiplier();
    multipliedAward = BaseAward();
    ShowStock();
    if (bankLevelMultiplier) bankLevelMultiplier->SetActive(!Subscribed(VIPRewardType::LevelMultiplier));
    if (buttonLevelMultiplier) buttonLevelMultiplier->PopIn();
    co_await FlyToAward(factor);
    if (multiplierTitle) multiplierTitle->SetText(LOC_LevelMultiplier.Get());
    ShowAward(multipliedAward * float(factor));
    co_await Seconds{2};
    if (consumes && !Subscribed(VIPRewardType::LevelMultiplier)) stock.UseMultiplier();
    ShowStock();
    ReceiveAward(factor);
    if (buttonLevelMultiplier) buttonLevelMultiplier->PopOut();
    RequestNewLevel();
}

void UIEndPanel::ShowStock() {
    if (amountMultiplierText) amountMultiplierText->SetText(std::to_string(levelMultiplierManager->AmountLevelMultiplier()));
}

Routine UIEndPanel::FlyToAward(int factor) {
    auto showRest = [this](int left) { if (multiplierTitle) multiplierTitle->SetText(fmt::format("{}", multipliedAward * float(left))); };
    showRest(factor - 1);
    co_await Seconds{1};
    for (int i = 1; i < factor; ++i) {
        Vector3 from = buttonLevelMultiplier ? buttonLevelMultiplier->GetObject().GetPosition() : Vector3(0);
        dropFactorTokens->Raise(KV_DropSpawnData{dropPool, from, float(i + 1)});
        showRest(factor - 1 - i);
        co_await Seconds{0.35f};
    }
    co_await Seconds{0.2f};
}

void UIEndPanel::OnEndDropLevelMultiplier(const Ref<KV_Drop>& token) {
    if (token) ShowAward(multipliedAward * token->Value());
}

/// The purchase itself fills the stock. One that comes after the award was paid does no more than that.
void UIEndPanel::OnPurchaseLevelMultiplier() {
    if (isSettled || isLeaving) return;
    goingOn.Kill();
    HideOffer();
    ShowMultiplierButton(false);
    if (nextButton) nextButton->GetObject().SetActive(false);  // it would take the plain award
    StartRoutine(MultiplyLevel(0.1f, false));
}
