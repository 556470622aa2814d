/*
 * Draws one button from the state of its supply and acts on taps. FindState works out the state,
 * UpdateButton stores it in currentState and redraws, and GetPrice and OnClickBuy go by that
 * stored value. It must therefore be kept fresh, which is why the currency, the gate, the supply
 * and the coupons or videos all report their changes to UpdateButton. After a reward is claimed,
 * the number in stock belongs to the counting animation until that ends.
 */
#include "game/economy/supplies/UISupplyButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/economy/supplies/UIDropChances.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UISupplyButton);

void UISupplyButton::OnFirstFrame() {
    button->SetupOnClick([this] { OnClickBuy(); });
    GameBoxHelper::GetCurrency(supplyDrop->GetPrice().Currency)->AmountChangedEvent.Register(this, &UISupplyButton::UpdateButton);
    opens.Watch({this, &UISupplyButton::UpdateButton});
    supplyDrop->Watch({this, &UISupplyButton::UpdateButton});
    CouponOrVideo::Watch({this, &UISupplyButton::UpdateButton});
    UpdateButton();
}

// The first match wins. A closed gate locks the button even if a reward waits; next come a reward
// or a supply that can be opened now, and coupon or video are considered last, while free ones are
// left.
UISupplyButton::ButtonState UISupplyButton::FindState() const {
    if (!opens.IsOpen()) return ButtonState::Locked;
    if (supplyDrop->Ladder().FindReward() || supplyDrop->CanOpen()) return ButtonState::Idle;
    if (supplyDrop->GetFreeLeft() == 0) return ButtonState::Locked;
    using Offer = CouponOrVideo::Offer;
    Offer offer = supplyDrop->GetFreeWay().GetOffer();
    return offer == Offer::Coupons ? ButtonState::Coupon : offer == Offer::Video ? ButtonState::RV : ButtonState::Locked;
}

bool UISupplyButton::IsForCouponOrVideo() const { return currentState == ButtonState::Coupon || currentState == ButtonState::RV; }

std::string UISupplyButton::GetPrice() const {
    std::string left = fmt::format("{}/{}", supplyDrop->GetFreeLeft(), supplyDrop->GetFreeMost());
    if (IsForCouponOrVideo()) return GameBoxHelper::CreateTextWithEmoji(currentState == ButtonState::RV ? "RV" : "CouponBig", left);
    return supplyDrop->GetStock() > 0 ? LOC_Free.Get() : supplyDrop->GetPrice().GetTextPrice();
}

void UISupplyButton::UpdateButton() {
    using Colour = KV_SkeletalButton::ButtonColor;
    // Has to come first, since the label and the price below read currentState.
    currentState = FindState();
    bool isGift = supplyDrop->Ladder().FindReward() || supplyDrop->GetStock() > 0;  // all else has its price
    // Grey goes before green, so a closed gate looks locked even with supplies in stock.
    button->SetButtonColor(currentState == ButtonState::Locked ? Colour::Grey : isGift ? Colour::Green : Colour::Orange);
    button->UpdateLabelText((IsForCouponOrVideo() ? LOC_Left : LOC_Open).Get());
    button->UpdateTitleText(GetPrice());
    // During the count the animation sets this number, and writing the final stock here would make
    // it jump ahead.
    if (!counting.IsRunning()) ShowStock(supplyDrop->GetStock());
    // Comes after the label and the price, because it writes over both.
    if (Reward pending; supplyDrop->GetFirstRewardAvailable(pending)) ShowReward(pending);
    ShowRank();
}

void UISupplyButton::ShowStock(int stock) {
    if (badge) badge->SetActive(stock > 0);
    if (freeText) freeText->SetText(KV_KiloFormat::FormatNumberNoCase(stock));
}

/// A tap collects a waiting reward before it opens a supply, so the button shows the reward.
void UISupplyButton::ShowReward(const Reward& pending) {
    button->UpdateLabelText(LOC_Claim.Get());
    button->UpdateTitleText("+" + UIDropChances::GetRewardText(pending));
}

void UISupplyButton::ShowRank() {
    const RankLadder& ladder = supplyDrop->Ladder();
    if (rankText) rankText->SetLocalized(LOC_Rank, ladder.Rank() + 1, ladder.GetCount());
    if (rankBar) rankBar->SetFill(ladder.Progress(ladder.Rank()));
}

void UISupplyButton::OnClickBuy() {
    if (counting.IsRunning()) return;
    if (currentState == ButtonState::Locked) return Refuse();
    // One tap does one thing: a waiting reward goes first, then Open, and OpenFree is tried just
    // when Open returns false.
    if (supplyDrop->Ladder().FindReward()) Claim();
    else if (!supplyDrop->Open()) supplyDrop->OpenFree();
    UpdateButton();
}

/// Collects the reward and lets the number in stock count up. Until that ends, taps do nothing: a quick second one would open a
/// supply, or even pay for it.
void UISupplyButton::Claim() {
    // Read before collecting, as the count starts from it. With 3 in stock and 5 more as the
    // reward, the button stays at 3 for 0.25 seconds and then climbs to 8 within 0.44.
    int before = supplyDrop->GetStock();
    supplyDrop->CollectFirstRewardAvailable();
    // Puts the old number back in case collecting has already redrawn the button with the new one.
    ShowStock(before);
    auto show = [this](float stock) { ShowStock(Saturate<int>(double(stock))); };
    counting = Tween::Count(this, float(before), float(supplyDrop->GetStock()), 0.44f, Clock::Real, show)
                   .SetEase(Ease::Linear).SetDelay(0.25f).OnComplete(this, &UISupplyButton::UpdateButton);
}

// Names the first reason that applies: the gate, then free ones that are used up, with the time
// until they return, then the cooldown of the video, and last the price.
void UISupplyButton::Refuse() {
    if (!opens.IsOpen() || supplyDrop->GetFreeLeft() == 0) GameBoxHelper::PlayNoEnoughMoneySFX();  // the others play it themselves
    if (!opens.IsOpen()) opens.Warn();
    else if (supplyDrop->GetFreeLeft() == 0) UIWarnings::ShowWarn(rechargingWarn.Get(Utility::FormatSpanTime(supplyDrop->GetTimeToFree())));
    else if (RewardManager::InCooldownEffect(supplyDrop->GetRequest())) RewardManager::CooldownWarn();
    else supplyDrop->GetPrice().Refuse();
}
