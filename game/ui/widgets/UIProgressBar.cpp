#include "game/ui/widgets/UIProgressBar.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Picture.h"
#include "game/level/BattleBoard.h"
#include "game/ui/widgets/WaveMark.h"

REGISTER(UIProgressBar);

static constexpr float progressSeconds = 0.2f;

void UIProgressBar::OnFirstFrame() {
    TheBattle().currentSlot->onChange.Register(this, &UIProgressBar::SetProgress);
    TheBattle().numberOfSlots->onChange.Register(this, &UIProgressBar::OnLevelKnown);
    if (setNumberOfSlots) setNumberOfSlots->Register(this, &UIProgressBar::SetSlots);
    SetSlots(TheBattle().numberOfSlots->GetValue());
}

float UIProgressBar::width() const { return bar->GetSize().x; }
float UIProgressBar::GetMiddle(int slot, float share) const { return (float(slot) + 0.5f) * share * width(); }

void UIProgressBar::SetSlots(int count) {
    Tween::KillAll(fillGreen.Get());
    Tween::KillAll(fillYellow.Get());  // they may still be moving for the level before
    if (arrow) Tween::KillAll(&arrow->GetObject());
    float first = 1 / float(std::max(0, count) + 1);
    fillGreen->SetFill(0);
    fillYellow->SetFill(first);
    if (arrow) arrow->SetAnchoredPosition({GetMiddle(0, first), 0});
    while (int(spawnedPoints.size()) < count) {
        SceneObject& marker = point->Instantiate(contentPoints.Get());
        marker.MoveToBack();  // the boss's marker, which is there already, stays the last one
        spawnedPoints.emplace_back(&marker);
    }
    for (std::size_t i = 0; i < spawnedPoints.size(); ++i) spawnedPoints[i]->SetActive(int(i) < count);
    Mark(0);
}

/// Shows each marker as ahead, current or done. They stand in reverse order: the one that was made last is the first wave's.
void UIProgressBar::Mark(int current) {
    int count = int(std::ranges::count_if(spawnedPoints, [](auto& point) { return point->IsActive(); }));
    for (int i = 0; i < count; ++i)
        if (auto* mark = spawnedPoints[i]->Get<WaveMark>()) mark->Show(count - 1 - i - current);
}

void UIProgressBar::MoveFill(Picture& fill, float to) {
    ElementTween::Fill(fill, to, progressSeconds, Clock::Scaled).SetEase(Ease::Linear);
}

/// The spark flies from the wave that is over to the next one.
void UIProgressBar::SendSpark(int slot, float share) {
    if (!spark) return;
    constexpr float sparkSeconds = 0.45f;
    Tween::KillAll(&spark->GetObject());
    Tween::KillAll(spark.Get());
    spark->SetAnchoredPosition({GetMiddle(slot - 1, share), 0});
    spark->SetAlpha(1);
    ElementTween::Slide(*spark, {GetMiddle(slot, share), 0}, sparkSeconds, Clock::Scaled).SetEase(Ease::InOutQuad);
    ElementTween::Fade(*spark, 0, 0.2f, Clock::Scaled).SetDelay(sparkSeconds);
}

void UIProgressBar::SetProgress(int slot) {
    float steps = float(std::max(0, TheBattle().numberOfSlots->GetValue()) + 1), share = float(slot + 1) / steps;
    Mark(slot);
    MoveFill(*fillYellow, share);
    if (slot > 0) {
        MoveFill(*fillGreen, float(slot) / steps);
        SendSpark(slot, 1 / steps);
    }
    if (!arrow) return;
    ElementTween::Slide(*arrow, {GetMiddle(slot, 1 / steps), 0}, progressSeconds, Clock::Scaled).SetEase(Ease::Linear);
}
