#include "game/level/fever/UITapFever.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/level/BattleBoard.h"

REGISTER(UITapFever);

void UITapFever::OnCreate() {
    TheBattle().currentDPS->onChange.Register(this, &UITapFever::ShowDPS);
    TheHero().equippedHero->onChange.Register(this, &UITapFever::ShowHero);
    TheBattle().showTapHint->Register(this, [this](bool isShown) { if (isShown) Pulse(); });
    fillBar->SetColor(usualColor);
}

void UITapFever::ShowHero() {
    auto data = TheHero().equippedHero->GetValue();
    if (!data) return;
    if (feverDescription) feverDescription->SetLocalized(data->KnackDescription, data->GetKnackPercent());
    if (knackImage) knackImage->SetSprite(data->KnackIcon);
    fullColor = data->FeverBarColor == Color() ? usualColor : data->FeverBarColor;  // white means that he has no colour of his own
}

void UITapFever::OnFrame() {
    float shown = fillBar->GetFill(), most = speedAnimationBar * Time::Delta();
    if (shown != fillAmount) fillBar->SetFill(shown + std::clamp(fillAmount - shown, -most, most));
}

void UITapFever::ChangeVisual(bool isActive) {
    animationColor.Kill();
    animationColor = ElementTween::Tint(*fillBar, isActive ? fullColor : usualColor, 0.5f, Clock::Scaled);
    if (glow) glow->SetActive(isActive);
    if (knackImage) knackImage->GetObject().SetActive(isActive);
    if (feverDescription) feverDescription->GetObject().SetActive(isActive);
    if (usualTitle) usualTitle->GetObject().SetActive(!isActive);
}

void UITapFever::ResetUI() {
    fillAmount = 0;
    fillBar->SetFill(0);
    if (knackImage) knackImage->GetObject().SetActive(false);
}

/// Only makes the bar invisible, so that nothing around it moves.
void UITapFever::ShowHide(bool isShown) { bar->SetVisible(isShown); }

void UITapFever::Pulse() {
    ShowHide(true);
    pulsing.CompleteNow();
    pulsing = Tween::Scale(*flame, 1.2f, 0.3f, Clock::Scaled).SetEase(Ease::Linear).SetLoops(10, Loops::Yoyo);
}

void UITapFever::ShowHideDPS(bool isShown) {
    if (dpsText) dpsText->GetElement().SetVisible(isShown);
}
void UITapFever::ShowDPS() { SetDPSText(KV_KiloFormat::FormatNumber(double(TheBattle().currentDPS->GetValue())) + "/s"); }
void UITapFever::SetDPSText(const std::string& text) {
    if (dpsText) dpsText->SetText("DPS: " + text);
}
