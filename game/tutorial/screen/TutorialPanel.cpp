#include "game/tutorial/screen/TutorialPanel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/tutorial/data/TutorialTextBox.h"

REGISTER(TutorialPanel);

static constexpr float moveSeconds = 0.3f;

void TutorialPanel::OnCreate() { Statics<Texts>().onLanguageChange.Register(this, &TutorialPanel::Write); }

void TutorialPanel::Write() { text->SetText(shown.Get()); }

void TutorialPanel::ShowMood(PanelExpression shown) {
    for (auto& [mood, picture] : {std::pair{PanelExpression::Smurk, panelSmurk}, {PanelExpression::Happy, panelHappy},
                                  {PanelExpression::Indicating, panelIndicating}, {PanelExpression::Thinking, panelThinking}})
        if (picture) picture->SetActive(mood == shown);
}

/// How many pixels of the taken parts the panel would cover at that place.
float TutorialPanel::CountCovered(Vector2 at, const std::vector<Rect>& taken) const {
    Rect room = panelRect->GetParent()->GetRect();
    Vector2 size = panelRect->GetSize() * panelRect->GetPixelsPerUnit();
    Vector2 low{room.x + at.x * (room.width - size.x), room.y + (1 - at.y) * (room.height - size.y)}, high = low + size;
    float covered = 0;
    for (const Rect& part : taken) {
        Vector2 both = glm::min(high, Vector2(part.x + part.width, part.y + part.height)) - glm::max(low, Vector2(part.x, part.y));
        covered += std::max(both.x, 0.f) * std::max(both.y, 0.f);
    }
    return covered;
}

void TutorialPanel::ConfigurePosition(const TutorialTextBox& box, const std::vector<Rect>& taken) {
    Vector2 sides{box.Horizontal == PivotHorizontal::Left ? 0 : box.Horizontal == PivotHorizontal::Right ? 1 : 0.5f,
                  box.Vertical == PivotVertival::Up ? 0 : box.Vertical == PivotVertival::Down ? 1 : 0.5f};
    Vector2 wanted = box.Position == BoxPosition::Up ? up : box.Position == BoxPosition::Down ? down : box.Position == BoxPosition::Center ? center : sides;
    std::array places{wanted, up, top, center, down};  // rather over the road than over the controls further down
    panelRect->SetAt(*std::ranges::min_element(places, {}, [&](Vector2 at) { return CountCovered(at, taken); }));
    panelRect->SetAnchoredPosition(box.Position == BoxPosition::Custom ? box.CustomPosition : Vector2(0));
}

void TutorialPanel::StopMoving() {
    Tween::KillAll(canvasGroup.Get());
    Tween::KillAll(&panelRect->GetObject());
}

void TutorialPanel::Show(const TutorialTextBox& box, const std::vector<Rect>& taken) {
    shown = box.Text;
    isShown = true;
    Write();
    if (tapToContinue) tapToContinue->SetActive(box.TapToContinue);
    ShowMood(box.Expression);
    if (appears) KV_AudioHelper::Play(appears);
    SceneObject& panel = panelRect->GetObject();
    panel.SetActive(true);
    ConfigurePosition(box, taken);
    StopMoving();
    ElementTween::Fade(*canvasGroup, 1, moveSeconds, Clock::Real).SetEase(Ease::OutBack);
    Tween::Scale(panel, 1, moveSeconds, Clock::Real).SetEase(Ease::OutBounce);
}

void TutorialPanel::Hide() {
    isShown = false;
    SceneObject& panel = panelRect->GetObject();
    StopMoving();
    ElementTween::Fade(*canvasGroup, 0, moveSeconds, Clock::Real).SetEase(Ease::InBack);
    Tween::Scale(panel, 0, moveSeconds, Clock::Real).SetEase(Ease::InBack).OnComplete(&panel, [&panel] { panel.SetActive(false); });
}
