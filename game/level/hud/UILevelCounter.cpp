#include "game/level/hud/UILevelCounter.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/level/BattleBoard.h"

REGISTER(UILevelCounter);

std::string LevelTimeText(float seconds) {
    int whole = seconds > 0 ? int(seconds) : 0;
    return fmt::format("0{}:{:02}", whole / 60, whole % 60);
}

void UILevelCounter::OnFirstFrame() {
    TheBattle().updateCounter->Register(this, &UILevelCounter::UpdateCounter);
    TheBattle().showTimer->Register(this, &UILevelCounter::ShowTimer);
    TheBattle().hideCounter->Register(this, &UILevelCounter::Hide);
    Hide();
}

void UILevelCounter::UpdateCounter(Vector2Int reached) {
    counterText->GetObject().SetActive(TheBattle().showCounter->GetValue());
    std::string over = fmt::format("{}/{}", reached.x, reached.y);
    counterText->SetText(counterWords.IsEmpty() ? over : counterWords.Get(over));
}

void UILevelCounter::ShowTime() {
    std::string left = LevelTimeText(TheBattle().timeLeft->GetValue());
    timerText->SetText(timerWords.IsEmpty() ? left : timerWords.Get(left));
}

void UILevelCounter::ShowTimer() {
    StopPulsing();
    startedEnd = false;
    ShowTime();
    timerText->SetColor(colorNormal);
    timerText->GetObject().SetActive(true);
    counterOn = true;
}

void UILevelCounter::OnFrame() {
    if (!counterOn) return;
    ShowTime();
    const float left = TheBattle().timeLeft->GetValue();
    if (left > timeToStartEnd) return;
    if (const int seconds = int(std::ceil(left)); std::exchange(secondsLeft, seconds) != seconds && seconds > 0) KV_AudioHelper::Play(SFX_LastSeconds);
    if (std::exchange(startedEnd, true)) return;
    colorAnimation = Tween::Count(this, colorNormal, colorPulse, 0.3f, Clock::Scaled, [this](const Color& now) { timerText->SetColor(now); })
                         .SetEase(Ease::Linear);
    pulsing = Tween::Scale(timerText->GetObject(), 0.88f, 0.25f, Clock::Scaled).SetLoops(-1, Loops::Yoyo);  // never covers its neighbours
}

void UILevelCounter::StopPulsing() {
    colorAnimation.Kill();
    pulsing.Kill();
    timerText->GetObject().SetLocalScale(Vector3(1));
}

void UILevelCounter::Hide() {
    counterOn = false;
    StopPulsing();
    timerText->GetObject().SetActive(false);
    counterText->GetObject().SetActive(false);
}
