#include "game/level/hud/UIProgressBar.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(UIProgressBar);

void UIProgressBar::OnFirstFrame() {
    numberOfSlots->onChange.Register(this, &UIProgressBar::SetSlots);
    currentSlot->onChange.Register(this, &UIProgressBar::SetProgress);
    SetSlots();
}

void UIProgressBar::SetSlots() {
    std::size_t count = std::size_t(std::max(1, numberOfSlots->GetValue() + 1));  // and the boss
    while (points.size() < count) {
        if (!points.empty()) links.emplace_back(&link->Instantiate(contentPoints.Get()));
        points.emplace_back(&point->Instantiate(contentPoints.Get()));
    }
    for (std::size_t i = 0; i < points.size(); ++i) {
        points[i]->SetActive(i < count);
        if (i > 0) links[i - 1]->SetActive(i < count);
    }
    if (levelText) levelText->SetLocalized(LOC_Level, currentLevel->GetValue());
    SetProgress();
}

void UIProgressBar::SetProgress() {
    int now = currentSlot->GetValue(), last = numberOfSlots->GetValue();
    for (int i = 0; i <= last && i < int(points.size()); ++i) {
        SceneObject& mark = *points[std::size_t(i)];
        mark.FindDescendant("Icon")->Get<Picture>()->SetIcon(i < now ? "check-mark" : i == last ? "death-skull" : i == now ? "crossed-swords" : "plain-dagger");
        mark.Get<Element>()->SetSurface(i < now ? "Uncommon" : i == now ? "Legendary" : i == last ? "Red" : "well");
        if (i > 0) links[std::size_t(i - 1)]->Get<Element>()->SetSurface(i <= now ? "emberBar" : "well");
        if (i != now) continue;
        Tween::CompleteAll(&mark);
        Tween::PunchScale(mark, Vector3(0.3f), 0.4f, Clock::Real);
    }
}
