#include "game/level/hud/UIBossFight.h"
#include "engine/data/Registry.h"
#include "engine/ui/ElementTween.h"
#include "engine/ui/Label.h"

REGISTER(UIBossFight);

void UIBossFight::OnFirstFrame() {
    for (auto* rect : {levelRect.Get(), bossFightRect.Get()}) rect->GetObject().SetActive(false);
    levelRect->SetAnchoredPosition({levelPosClose, 0});
    bossFightRect->SetAnchoredPosition({bossFightPosClose, 0});
    finalBoss->onChange.Register(this, [this](const Ref<SceneObject>& boss) { if (boss) Show(); });
}

void UIBossFight::Slide(bool isOpen) {
    float speed = std::max(0.1f, gameSpeed->GetValue());
    auto move = [&](Element& rect, float closed) {
        Tween::KillAll(&rect.GetObject());
        ElementTween::Slide(rect, {isOpen ? 0 : closed, 0}, 0.35f / speed, Clock::Real).SetEase(isOpen ? Ease::OutBack : Ease::InBack).SetDelay(isOpen ? delayToShow / speed : 0)
            .OnComplete(&rect, [&rect, isOpen] { rect.GetObject().SetActive(isOpen); });
    };
    move(*levelRect, levelPosClose);
    move(*bossFightRect, bossFightPosClose);
}

void UIBossFight::Show() {
    levelText->SetLocalized(LOC_Level, currentLevel->GetValue());
    levelRect->GetObject().SetActive(true);
    bossFightRect->GetObject().SetActive(true);
    Slide(true);
    if (end) end->Kill();
    end = After(this, (delayToShow + timeToHide) / std::max(0.1f, gameSpeed->GetValue()), Clock::Real, [this] { Hide(); });
}

void UIBossFight::Hide() { Slide(false); }
