/*
 * Mirrors one currency on the screen for as long as the panel is enabled. When the amount changes,
 * the panel reads the wallet again through CoinsToCome, then writes the text and sets fillWanted,
 * which OnFrame approaches step by step. Each handler plays its default animation, if it has one,
 * before it invokes the designers' list.
 */
#include "game/core/economy/KV_WalletPanel.h"
#include "engine/object/World.h"
#include "engine/shared/Hear.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/CoinsToCome.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(KV_WalletPanel);

KV_WalletPanel* KV_WalletPanel::FindOverBattle(const KV_Currency& money, const KV_WalletPanel* besides) {
    if (Time::Delta() > 0) return nullptr;
    for (auto* panel : TheWorld().FindAll<KV_WalletPanel>()) {
        auto* element = panel->Get<Element>();
        if (!element || panel == besides || panel->currency.Get() != &money) continue;
        // A panel counts only if the topmost element at its middle belongs to it, so one that is
        // covered there is passed over.
        Ref<Element> top = Pointer::TopAt(element->GetMiddle());
        if (top && top->GetInParents<KV_WalletPanel>() == panel) return panel;
    }
    return nullptr;
}

void KV_WalletPanel::OnEnable() {
    SetCurrentMoney(CoinsToCome::GetSeen(*currency));
    // The bar starts at its proper length instead of growing to it. SetCurrentMoney must come
    // first, since it computes fillWanted.
    if (useFillBar && fillBar) fillBar->SetFill(fillWanted);
    Listen(true);
}

void KV_WalletPanel::Listen(bool isOn) {
    Hear(currency->AmountChangedEvent, isOn, this, &KV_WalletPanel::PlayAmountChangedAnimation);
    Hear(currency->EarnedEvent, isOn, this, &KV_WalletPanel::PlayEarnedAnimation);
    Hear(currency->SpentEvent, isOn, this, &KV_WalletPanel::PlaySpendCurrencyAnimation);
    Hear(currency->InsufficientAmountEvent, isOn, this, &KV_WalletPanel::PlayInsufficientCurrencyAnimation);
}

std::string KV_WalletPanel::Write(double amount) const {
    return abbreviateValue ? KV_KiloFormat::FormatNumberNoCase(amount) : fmt::format("{:.{}f}", amount, std::max(decimalDigits, 0));
}

void KV_WalletPanel::SetCurrentMoney(double amount) {
    std::string text = Write(amount);
    if (useFillBar) {
        // The lower limit avoids a division by zero if maxValue is 0. An amount of 50 with a
        // maximum of 200 gives 0.25.
        fillWanted = float(std::clamp(amount / std::max(double(maxValue.GetValue()), 0.00001), 0.0, 1.0));
        if (showMaxValueInText) text += "/" + Write(double(maxValue.GetValue()));
    }
    amountText->SetText(text);
}

void KV_WalletPanel::OnFrame() {
    if (!useFillBar || !fillBar) return Component::OnFrame();  // turns OnFrame off: only a bar needs it
    if (fillBar->GetFill() == fillWanted) return;
    // With a speed of 2 and a frame of 0.05 seconds the bar moves by at most 0.1, so from 0.2 to
    // 0.45 it takes three frames.
    float most = barFillSpeed * Time::Delta();
    fillBar->SetFill(fillBar->GetFill() + std::clamp(fillWanted - fillBar->GetFill(), -most, most));
}

void KV_WalletPanel::Punch() {
    // A punch cut off midway would leave the panel at an odd size, so the scale returns to 1
    // before the next one begins.
    Tween::KillAll(&GetObject());
    GetObject().SetLocalScale(Vector3(1));
    Tween::PunchScale(GetObject(), Vector3(punchIntensity), punchDuration, Clock::Real);
}

void KV_WalletPanel::Flash(const Color& color) {
    for (auto* picture : {&backgroundHighlight, &currencyIconHighlight})
        if (*picture) (*picture)->SetColor(color);
    // The first 0 after the ease makes the group use its own duration.
    if (highlightGroup) highlightGroup->FadeInAndOut(0, 0.8f, Ease::OutQuad, 0, 0, 0);
}

void KV_WalletPanel::PlayAmountChangedAnimation(double amount) {
    // With 120 in the wallet and 20 still to fly, the panel shows 100, while the list below
    // receives 120.
    SetCurrentMoney(CoinsToCome::GetSeen(*currency));
    if (useDefaultAnimations) Punch();
    onCurrencyAmountChanged.Invoke(float(amount));
}
void KV_WalletPanel::PlaySpendCurrencyAnimation(double amount) {
    if (useDefaultAnimations) Flash(spendCurrencyColor);
    onSpendCurrency.Invoke(float(amount));
}
void KV_WalletPanel::PlayInsufficientCurrencyAnimation(double cost) {
    if (useDefaultAnimations) {
        Flash(insufficientCurrencyColor);
        // A refused payment changes no amount, so no AmountChangedEvent brings the punch.
        Punch();
    }
    onInsufficientCurrency.Invoke(float(cost));
}
