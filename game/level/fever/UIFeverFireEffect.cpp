#include "game/level/fever/UIFeverFireEffect.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/level/BattleBoard.h"

REGISTER(UIFeverFireEffect);

static constexpr float fireSeconds = 0.35f;  // real ones: it doesn't linger in the slow motion of a fall

void UIFeverFireEffect::OnFirstFrame() {
    topEffect->SetAnchoredPosition({0, topClosePosition});
    bottomEffect->SetAnchoredPosition({0, bottomClosePosition});
    groupEffects->SetAlpha(0);
    groupEffects->GetObject().SetActive(false);
    TheBattle().feverActive->onChange.Register(this, &UIFeverFireEffect::ShowHide);
}

void UIFeverFireEffect::Slide(Element& effect, float y, Ease ease) {
    running.push_back(ElementTween::Slide(effect, {0, y}, fireSeconds, Clock::Real).SetEase(ease));
}

void UIFeverFireEffect::ShowHide(bool isShown) {
    for (auto& tween : std::exchange(running, {})) tween.Kill();
    Element& group = *groupEffects;
    if (isShown) group.GetObject().SetActive(true);
    else if (!group.GetObject().IsActive()) return;
    Ease ease = isShown ? Ease::OutQuad : Ease::InQuad;
    float low = TheBattle().challengeMode->GetValue() ? 0 : bottomOpenPosition;
    Slide(*topEffect, isShown ? topOpenPosition : topClosePosition, ease);
    Slide(*bottomEffect, isShown ? low : bottomClosePosition, ease);
    running.push_back(ElementTween::Fade(group, isShown ? 1 : 0, fireSeconds, Clock::Real).SetEase(isShown ? Ease::OutBack : Ease::InBack));
    if (!isShown) running.back().OnComplete(this, [&group] { group.GetObject().SetActive(false); });
}
