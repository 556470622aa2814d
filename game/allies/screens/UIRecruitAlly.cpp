#include "game/allies/screens/UIRecruitAlly.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/roster/DropAllies.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(AllyRecruitData);
REGISTER(UIRecruitAlly);

bool AllyRecruitData::HasSpace() const { return TheRoster().CanRecruit(amountAllies); }
bool AllyRecruitData::IsFree() const { return IsOn(TheRoster().recruitsTutorial); }

void AllyRecruitData::Buy(const std::string& placement, const std::string& placementDetail, std::function<void()> onPaid) {
    if (!CanPurchase()) return Refuse();
    const Purchase& price = Price();
    bool isFree = IsFree();
    auto recruit = [self = Ref(this), paidWith = isFree ? "Tutorial" : std::string(EnumName(price.Currency)), onPaid = std::move(onPaid)] {
        self->Recruit(paidWith);
        if (onPaid) onPaid();
    };
    if (isFree) recruit();
    else price.Buy(recruit, "exchange", placement, placementDetail);
}

/// What was paid always arrives, also if the bench has filled up in the meantime.
void AllyRecruitData::Recruit(const std::string& purchaseUsed) {
    auto allies = TheRoster().Recruit(amountAllies, !HasSpace());
    AllyRarity best{};
    for (auto& ally : allies) best = std::max(best, ally->Rarity);
    Statics<DesignEvents>().Design(fmt::format("allies:recruit:{}:{}:{}", amountAllies > 1 ? "Ten" : "Single", purchaseUsed, EnumName(best)), TheRun().Level());
    TheAllies().showDropAllies->Raise({allies});
}

void AllyRecruitData::Refuse() const {
    if (HasSpace()) return secondaryPrice.Refuse();
    UIWarnings::ShowWarn("ally.NoSpace"_text.Get());
}

void UIRecruitAlly::OnFirstFrame() {
    button->SetupOnClick([this] { OnClickPurchase(); });
    auto& roster = TheRoster();
    for (auto* change : {&roster.OnRecruit, &roster.OnMerge, &roster.OnPutAllyInSlot, &roster.OnReturnToStorage})
        change->Register(this, &UIRecruitAlly::UpdateVisual);
    for (auto* change : {&TheAllies().bench->OnAddRow, &TheAllies().bench->OnPurchaseInfiniteRows, &roster.OnFinishManyRecruit, &roster.OnDiscardAllies})
        change->Register(this, &UIRecruitAlly::UpdateVisual);
    for (auto* price : {&allyRecruitData->mainPrice, &allyRecruitData->secondaryPrice})
        if (price->Price == Purchase::PriceType::Currency)
            GameBoxHelper::GetCurrency(price->Currency)->AmountChangedEvent.Register(this, &UIRecruitAlly::UpdateVisual);
    UpdateVisual();
}

/// While the first ten allies are free, each button would bring them: only that for ten is shown.
void UIRecruitAlly::UpdateVisual() {
    bool isFree = allyRecruitData->IsFree();
    button->SetActive(!isFree || allyRecruitData->amountAllies > 1);
    amountAlliesText->SetText(fmt::format("×{}", allyRecruitData->amountAllies));
    std::string price = isFree ? "" : allyRecruitData->Price().GetTextPrice();
    priceText->SetText(isFree ? LOC_Free.Get() : allyRecruitData->HasSpace() ? price : "ally.NoRoom"_text.Get());
    button->Get<Button>()->SetPrice(price);  // a player who taps on when his radios are used up doesn't mean to pay ingots
    using Colour = KV_SkeletalButton::ButtonColor;
    button->SetButtonColor(!allyRecruitData->CanPurchase() ? Colour::Grey : allyRecruitData->amountAllies > 1 ? Colour::Orange : Colour::Green);
}

void UIRecruitAlly::OnClickPurchase() {
    if (!allyRecruitData->CanPurchase()) allyRecruitData->Refuse();
    else if (purchase) purchase(allyRecruitData);
    else allyRecruitData->Buy("recruit_button", "", {});
}
