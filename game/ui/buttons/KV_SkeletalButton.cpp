#include "game/ui/buttons/KV_SkeletalButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Purchase.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/UISkeletalAnimationHelper.h"

REGISTER(KV_SkeletalButton);

static Ref<Label> FindLabel(const SceneObject& within, std::string_view name) {
    SceneObject* found = within.FindDescendant(name);
    return found ? found->Get<Label>() : nullptr;
}

void KV_SkeletalButton::OnCreate() {
    if (!textLocalized.IsEmpty()) {
        FindTexts();
        titleText->SetLocalized(textLocalized);
    }
}

/// Finds the labels on their first use, which may come while the button's window is still closed.
void KV_SkeletalButton::FindTexts() {
    if (!titleText) titleText = FindLabel(GetObject(), "Title");
    if (!labelText) labelText = FindLabel(GetObject(), "Label");
}

void KV_SkeletalButton::OnFirstFrame() {
    GetButton().onClick.Register(this, &KV_SkeletalButton::OnClickButton);
    if (buttonColor) SetButtonColor(*buttonColor);
}

void KV_SkeletalButton::SetButtonColor(ButtonColor to) {
    buttonColor = to;
    GetButton().SetColour(std::string(EnumName(to)));
}

void KV_SkeletalButton::UpdateTitleText(const std::string& text) {
    FindTexts();
    if (titleText) titleText->SetText(text);
}
void KV_SkeletalButton::UpdateLabelText(const std::string& text) {
    FindTexts();
    if (labelText) labelText->SetText(text);
}

void KV_SkeletalButton::ShowPrice(const Purchase& price, int videosWatched, ButtonColor payable) {
    using enum ButtonColor;
    bool canBuy = price.CanBuy();
    if (price.Price == Purchase::PriceType::Currency) {
        SetButtonColor(canBuy ? payable : Grey);
        return UpdateTitleText(price.GetTextPrice());
    }
    bool hasCoupons = price.TakesCoupon();
    SetButtonColor(hasCoupons ? Blue : canBuy ? Pink : Grey);
    UpdateTitleText(fmt::format("{} {}/{}", GameBoxHelper::CreateEmoji(hasCoupons ? "CouponBig" : canBuy ? "RV" : "RVGrey"), videosWatched, price.Value));
}

void KV_SkeletalButton::OnClickButton() {
    if (skeletalHelper) skeletalHelper->PlayAnimation("Pressed");
    if (auto does = onClick) does();
    OnClick.Invoke();
    GameBoxHelper::StartVibration(hapticFeedback);
}
