/*
 * Shows the wheel and plays out spins that the manager has already decided. A button calls Roll()
 * or RewardRoll() on the manager, which draws the prize, saves it and raises OnRoll; only then
 * does this window turn the disc to the owed slice. The end of the tween closes the window and
 * asks for a moment to raise openWheelClaim. The angle in "turned" outlives a closed window, so
 * the wheel reopens where it stopped.
 */
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "engine/data/Registry.h"
#include "engine/services/Haptics.h"
#include "engine/system/Random.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/wheel/WOF_Slices.h"
#include "game/sidegames/wheel/WheelOfFortuneManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIWheelOfFortune);

using Wheel = WheelOfFortuneManager;
static constexpr float secondsOfSpin = 4.5f;
// Full turns before the prize's own angle is reached.
static constexpr int rounds = 5;

void UIWheelOfFortune::OnStart() {
    auto* manager = TheSidegames().wheel.Get();
    buttonSpin->SetupOnClick([manager] { manager->Roll(); });
    buttonPay->Setup([manager] { manager->RewardRoll(); });
    buttonWait->SetupOnClick([] { UIWarnings::ShowWarn("wheel.NotReady"_text.Get()); });
    manager->OnRoll.Register(this, &UIWheelOfFortune::OnRoll);
    for (auto* event : {&manager->OnNewDay, &manager->OnEndCooldown}) event->Register(this, &UIWheelOfFortune::UpdateVisual);
    stage->SetActive(false);
}

void UIWheelOfFortune::OnOpen() {
    UIGenericWindow::OnOpen();
    stage->SetActive(true);
    ShowPrizes();
    // OnRoll() dims the amounts and nothing else brings them back, so each opening restores them.
    ShowAmounts(1);
    packText->SetLocalized("wheel.Pack"_text, Wheel::spinsOfPack);
    // Puts the cards in place for the stored angle. The angle doesn't change, so no tick sounds.
    Turn(turned);
    UpdateVisual();
}

void UIWheelOfFortune::OnClose() {
    UIGenericWindow::OnClose();
    stage->SetActive(false);
    // Jumps to the end of a running spin, so that OnEndSpin() still leads to the prize when the
    // player closes the window early.
    spinning.CompleteNow();
}

/// Updates the time left on the button.
void UIWheelOfFortune::OnFrame() {
    CloseIfUnused();
    if (IsOpen() && refresh.IsDue()) UpdateVisual();
}

void UIWheelOfFortune::ShowPrizes() {
    auto& slices = TheSidegames().wheel->wheelSlices->Slices;
    // Stops at the shorter list, so extra cards or slices are left alone.
    for (std::size_t i = 0; i < std::min(prizes.size(), slices.size()); ++i) {
        auto& card = prizes[i]->GetObject();
        card.FindDescendant("Icon")->Get<Picture>()->SetIcon(slices[i].Reward.GetIcon());
        card.FindDescendant("Amount")->Get<Label>()->SetText(slices[i].Reward.GetAmountText());
    }
}

void UIWheelOfFortune::UpdateVisual() {
    auto& manager = *TheSidegames().wheel;
    Wheel::Spin next = manager.GetNextSpin();
    // While the wheel turns, all three buttons are hidden; otherwise exactly one of them shows,
    // chosen by the next spin.
    bool isSpinning = spinning.IsRunning(), isWaiting = next == Wheel::Spin::Resting || next == Wheel::Spin::NoneToday;
    buttonSpin->SetActive(!isSpinning && !isWaiting && next != Wheel::Spin::Paid);
    buttonSpin->SetButtonColor(next == Wheel::Spin::Vip ? KV_SkeletalButton::ButtonColor::Yellow : KV_SkeletalButton::ButtonColor::Green);
    buttonPay->GetObject().SetActive(!isSpinning && next == Wheel::Spin::Paid);
    buttonWait->SetActive(!isSpinning && isWaiting);
    bool isResting = next == Wheel::Spin::Resting;
    // A resting wheel counts down to the end of its pause, any other state to the end of the day.
    TimeSpan left = isResting ? manager.LeftTimeCooldown() : manager.GetTimeLeft();
    buttonWait->UpdateTitleText("offer.Again"_text.Get(Utility::ShortTime(left.TotalSeconds())));
    for (auto& part : {Ref<Element>(offerPanel), Ref<Element>(closeButton)}) part->SetVisible(!isSpinning);
    std::string today = "wheel.About"_text.Get(manager.SpinsLeft(), manager.AmountRoll());
    // The manager has already counted the running spin, so the texts about resting and about no
    // spins left are held back until the wheel stops.
    if (isResting && !isSpinning) today = "wheel.Rests"_text.Get() + "<br>" + today;
    descriptionText->SetText(next == Wheel::Spin::NoneToday && !isSpinning ? "wheel.NoneToday"_text.Get() : today);
    bankRolls->SetActive(manager.BankRolls() > 0);
    bankAmount->SetText("wheel.Bank"_text.Get(manager.BankRolls()));
}

// ---- spinning

/// Sets how visible the amounts on all prizes are: they fade while the wheel turns.
void UIWheelOfFortune::ShowAmounts(float alpha) {
    for (auto& prize : prizes) prize->GetObject().FindDescendant("Amount")->Get<Element>()->SetAlpha(alpha);
}

/// Turns the wheel to the drawn prize. If the window was closed in the meantime, such as during a video, shows the prize at once.
void UIWheelOfFortune::OnRoll() {
    if (!IsOpen()) return AskForPrize();
    ShowAmounts(0.3f);
    // The index comes from the slices and the angle from the number of cards, so both lists must
    // be equally long. With 5 cards a slice is 72 degrees: index 2 gives 144, plus or minus up to
    // 25.2. Staying below half a slice keeps the stop clear of the neighbours.
    float prize = float(TheSidegames().wheel->IndexRewarded()) * GetSlice() + Random::Range(-0.35f, 0.35f) * GetSlice();
    KV_AudioHelper::Play(SFX_SpinWheel);
    spinning.Kill();  // a bought spin may begin while the wheel still turns
    // The target is counted from zero, so the start must be within one turn. After a stop at 1944
    // degrees the next spin starts at 144; from 1944 itself it would hardly move or even turn
    // back.
    turned = std::fmod(turned, 360.f);
    spinning = Tween::Count(this, turned, 360 * rounds + prize, secondsOfSpin, Clock::Real, [this](float degrees) { Turn(degrees); })
                   .SetEase(Ease::OutCubic).OnComplete(this, &UIWheelOfFortune::OnEndSpin);
    // Must follow the new tween, because spinning.IsRunning() is what hides the buttons.
    UpdateVisual();
}

void UIWheelOfFortune::Turn(float degrees) {
    // Rounds to the nearest card, so the tick falls halfway between two. With slices of 72
    // degrees, 35 gives 0 and 37 gives 1. The comparison needs the old angle, so "turned" is set
    // after it.
    auto pegs = [this](float at) { return int(at / GetSlice() + 0.5f); };
    if (pegs(degrees) != pegs(turned)) KV_AudioHelper::Play(SFX_Tick);
    turned = degrees;
    disc->SetLocalDegrees({0, 0, degrees});
    for (std::size_t i = 0; i < prizes.size(); ++i) {
        // Angle 0 is the top. With 5 cards and the wheel at 144 degrees, card 2 gets 144 - 144 = 0
        // and sits at (0, prizesRadius). Cards are only moved, not rotated, so they stay upright.
        float angle = glm::radians(float(i) * GetSlice() - degrees);
        prizes[i]->SetAnchoredPosition(Vector2(std::sin(angle), std::cos(angle)) * prizesRadius);
    }
}

// Runs when the wheel stops by itself and also when OnClose() completes the tween, hence the check
// before closing.
void UIWheelOfFortune::OnEndSpin() {
    GameBoxHelper::StartVibration(HapticType::LightImpact);
    if (IsOpen()) Close();
    AskForPrize();
}

void UIWheelOfFortune::AskForPrize() { LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIWheelOfFortune::ShowPrize}); }

/// Another spin may have paid the prize while this waited for its turn.
void UIWheelOfFortune::ShowPrize() {
    if (TheSidegames().wheel->RewardedSlice()) openWheelClaim->Raise();
}
