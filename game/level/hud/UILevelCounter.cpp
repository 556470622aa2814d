#include "game/level/hud/UILevelCounter.h"
#include "engine/data/Registry.h"
#include "engine/ui/ElementTween.h"
#include "engine/ui/Label.h"

REGISTER(UILevelCounter);

std::string UILevelCounter::GetTimeText(float seconds) {
    int whole = std::max(0, int(seconds));
    return fmt::format("{:02}:{:02}", whole / 60, whole % 60);
}

void UILevelCounter::OnFirstFrame() {
    Hide();
    updateCounter->Register(this, [this](Vector2Int counter) {
        counterText->GetObject().SetActive(showCounter->GetValue());
        counterText->SetText(fmt::format("{}/{}", counter.x, counter.y));
    });
    startTimer->Register(this, &UILevelCounter::ShowTimer);
    hideCounter->Register(this, &UILevelCounter::Hide);
}

void UILevelCounter::ShowTimer() {
    counterOn = true;
    startedEnd = false;
    timerText->GetObject().SetActive(true);
    ElementTween::Tint(*timerText, Color{1, 1, 1, 1}, 0.01f, Clock::Real);
}

void UILevelCounter::OnFrame() {
    if (!counterOn) return;
    float left = timedGameValue->GetValue();
    timerText->SetText(GetTimeText(left));
    if (left > timeToStartEnd || std::exchange(startedEnd, true)) return;
    ElementTween::Tint(*timerText, Color{1, 0.4f, 0.28f, 1}, 0.3f, Clock::Real);
    Tween::Scale(timerText->GetObject(), 1.25f, 0.25f, Clock::Scaled).SetLoops(20, Loops::Yoyo);
}

void UILevelCounter::Hide() {
    counterOn = false;
    Tween::KillAll(&timerText->GetObject());
    timerText->GetObject().SetLocalScale(Vector3(1));
    timerText->GetObject().SetActive(false);
    counterText->GetObject().SetActive(false);
}
