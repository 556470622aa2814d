#include "game/level/hud/UIMultiplierButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"

REGISTER(ButtonMultiplierData);
REGISTER(UIMultiplierButton);

float ButtonMultiplierData::TotalTime() const {
    float sum = 0;
    for (auto& step : multiplierConfigs) sum += step.Time;
    return sum;
}

int ButtonMultiplierData::GetSingleIndex() const {
    static constexpr std::array<std::string_view, 4> types{"x5", "x4", "x3", "x2"};
    auto found = std::ranges::find(types, ButtonType());
    return found == types.end() ? 0 : int(found - types.begin());
}

void UIMultiplierButton::OnFirstFrame() {
    button->onClick.Register(this, &UIMultiplierButton::Click);
    TheAds().videoFailed->Register(this, [this] { Fail(); });
    if (onInterrupted) onInterrupted->Register(this, [this] { Fail(); });
}

int UIMultiplierButton::GetMultiplier(int index) const {
    int bonus = PS_END_MLT_IMP && PS_END_MLT_IMP->Active() ? int(PS_END_MLT_IMP->X()) : 0;
    return multiplierConfig->multiplierConfigs.at(std::size_t(index)).Multiplier + bonus;
}

void UIMultiplierButton::ShowStep(int index) {
    indexMultiplier = index;
    bool hasCoupons = offer.GetOffer() == CouponOrVideo::Offer::Coupons;
    title->SetText(fmt::format("{} x{}", GameBoxHelper::CreateEmoji(hasCoupons ? "CouponBig" : "RV"), GetCurrentMultiplier()));
    if (worth && textOfAward) worth->SetText(textOfAward(GetCurrentMultiplier()));
    button->SetColour(hasCoupons ? "Blue" : "Pink");
}

/// Each colour comes a little before its part of the bar.
void UIMultiplierButton::ShowTime(float share) {
    if (!fillBar) return;
    fillBar->SetFill(share);
    auto& looks = multiplierConfig->BarColors;
    if (!looks.empty()) fillBar->SetPictureSurface(looks[std::min(std::size_t((share + 0.1f) * float(looks.size())), looks.size() - 1)]);
}

void UIMultiplierButton::FillBar(float seconds, std::function<void()> onComplete) {
    barAnimation = Tween::Count(this, 0.f, 1.f, seconds, Clock::Scaled, [this](float share) { ShowTime(share); }).SetEase(Ease::Linear);
    if (onComplete) barAnimation.OnComplete(this, std::move(onComplete));
}

void UIMultiplierButton::ResetDefault() {
    ShowTime(0);
    ShowStep(multiplierConfig->IsDynamic() ? 0 : multiplierConfig->GetSingleIndex());
}

void UIMultiplierButton::Init(float timeFactor, std::function<void(int)> whenClicked, std::function<void()> onComplete) {
    StopAnimation();
    onClick = std::move(whenClicked);
    onFail = onComplete;
    clicked = isWatching = false;
    ResetDefault();
    if (multiplierConfig->IsDynamic()) multiplierAnimation = StartRoutine(WalkSteps(timeFactor, std::move(onComplete)));
    else FillBar(timeNextLevel * timeFactor, std::move(onComplete));
}

/// From now on nobody pays for a factor that comes too late.
void UIMultiplierButton::StopAnimation() {
    clicked = true;
    barAnimation.Kill();
    StopRoutine(multiplierAnimation);
}

Routine UIMultiplierButton::WalkSteps(float timeFactor, std::function<void()> onComplete) {
    FillBar(multiplierConfig->TotalTime() * timeFactor, {});
    for (std::size_t i = 0; i < multiplierConfig->multiplierConfigs.size() && !clicked; ++i) {
        ShowStep(int(i));
        co_await Seconds{multiplierConfig->multiplierConfigs[i].Time * timeFactor};
    }
    if (std::exchange(clicked, true)) co_return;
    if (onComplete) onComplete();
}

void UIMultiplierButton::Click() {
    if (RewardManager::IsWatching() || std::exchange(clicked, true)) return;
    StopAnimation();
    isWatching = true;
    if (!offer.CanTake()) return Fail();
    offer.Take([self = Ref<UIMultiplierButton>(this)] { if (self) self->Receive(); });
}

void UIMultiplierButton::Receive() {
    isWatching = false;
    StopAnimation();
    if (onClick) onClick(GetCurrentMultiplier());
}

/// Its video was refused, failed or broken off. Those of other buttons are none of its business.
void UIMultiplierButton::Fail() {
    if (std::exchange(isWatching, false) && onFail) onFail();
}
