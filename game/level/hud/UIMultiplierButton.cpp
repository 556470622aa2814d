#include "game/level/hud/UIMultiplierButton.h"
#include "engine/data/Registry.h"
#include "engine/services/Prompts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"

REGISTER(ButtonMultiplierData);
REGISTER(UIMultiplierButton);

float ButtonMultiplierData::TotalTime() const {
    float sum = 0;
    for (auto& step : multiplierConfigs) sum += step.Time;
    return sum;
}

int ButtonMultiplierData::GetIndexAt(float share) const {
    float left = share * TotalTime();
    int index = 0;
    while (index + 1 < int(multiplierConfigs.size()) && (left -= multiplierConfigs[std::size_t(index)].Time) >= 0) ++index;
    return index;
}

int ButtonMultiplierData::GetSingleIndex() const {
    static constexpr std::array<std::string_view, 4> types{"x5", "x4", "x3", "x2"};
    auto found = std::ranges::find(types, ButtonType());
    return found == types.end() ? 0 : std::min(int(found - types.begin()), int(multiplierConfigs.size()) - 1);
}

void UIMultiplierButton::OnFirstFrame() {
    button->onClick.Register(this, &UIMultiplierButton::Click);
}

int UIMultiplierButton::GetMultiplier(int index) const {
    int bonus = PS_END_MLT_IMP && PS_END_MLT_IMP->Active() ? int(PS_END_MLT_IMP->X()) : 0;
    return multiplierConfig->multiplierConfigs.at(std::size_t(index)).Multiplier + bonus;
}

void UIMultiplierButton::ShowStep(int index) {
    indexMultiplier = index;
    bool hasCoupons = offer.GetOffer() == CouponOrVideo::Offer::Coupons;
    title->SetText(fmt::format("{} ×{}", GameBoxHelper::CreateEmoji(hasCoupons ? "CouponBig" : "RV"), GetCurrentMultiplier()));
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

void UIMultiplierButton::ResetDefault() {
    ShowTime(0);
    ShowStep(multiplierConfig->IsDynamic() ? 0 : multiplierConfig->GetSingleIndex());
}

void UIMultiplierButton::Init(float timeFactor, std::shared_ptr<OwedAward> of, std::function<void()> multiplied, std::function<void()> complete) {
    StopAnimation();
    award = std::move(of);
    onMultiplied = std::move(multiplied);
    onComplete = std::move(complete);
    timePassed = 0;
    timeInAll = (multiplierConfig->IsDynamic() ? multiplierConfig->TotalTime() : timeNextLevel) * timeFactor;
    ResetDefault();
}

/// Ends the offer: the player can't pay any more for a factor that would come too late.
void UIMultiplierButton::StopAnimation() {
    award = nullptr;
    StopRoutine(goingOn);
}

/// The time stands still while the player watches a video, or while the store asks him something.
void UIMultiplierButton::OnFrame() {
    if (!award || IsRoutineRunning(goingOn)) return;
    timePassed += ServicePrompts::GetTimeToAct();
    ShowTime(std::min(timePassed / timeInAll, 1.f));
    if (multiplierConfig->IsDynamic()) ShowStep(multiplierConfig->GetIndexAt(timePassed / timeInAll));
    if (timePassed >= timeInAll) {
        award = nullptr;
        onComplete();
    }
}

/// Takes the factor on offer. The award is also multiplied if another level has begun during the video.
void UIMultiplierButton::Click() {
    if (!award || IsRoutineRunning(goingOn)) return;
    goingOn = StartRoutine(GoOnAfterVideo());
    offer.Take([self = Ref(this), of = award, factor = GetCurrentMultiplier()](CouponOrVideo::Offer paid) {
        if (!of->Multiply(factor, paid)) return false;
        if (self && self->award == of) {
            self->StopAnimation();
            self->onMultiplied();
        }
        return true;
    });
}

/// Goes on with the plain award if the video was refused, failed or was broken off.
Routine UIMultiplierButton::GoOnAfterVideo() {
    co_await NextFrame{};
    co_await Until([this] { return !offer.IsWatching(); });
    onComplete();
}
