#include "game/tutorial/screen/TutorialPanel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/tutorial/data/TutorialTextBox.h"

REGISTER(TutorialPanel);

static constexpr float moveSeconds = 0.3f;

void TutorialPanel::OnCreate() { Statics<Texts>().onLanguageChange.Register(this, &TutorialPanel::Write); }

void TutorialPanel::Write() { text->SetText(shown.Get()); }

Ref<Sprite> TutorialPanel::GetFace(PanelExpression expression) const {
    switch (expression) {
        case PanelExpression::Smurk: return panelSmurk;
        case PanelExpression::Happy: return panelHappy;
        case PanelExpression::Indicating: return panelIndicating;
        case PanelExpression::Thinking: return panelThinking;
    }
    return nullptr;
}

void TutorialPanel::ConfigurePosition(const TutorialTextBox& box) {
    Vector2 sides{box.Horizontal == PivotHorizontal::Left ? 0 : box.Horizontal == PivotHorizontal::Right ? 1 : 0.5f,
                  box.Vertical == PivotVertival::Up ? 0 : box.Vertical == PivotVertival::Down ? 1 : 0.5f};
    switch (box.Position) {
        case BoxPosition::Center: panelRect->SetAt(center); break;
        case BoxPosition::Up: panelRect->SetAt(up); break;
        case BoxPosition::Down: panelRect->SetAt(down); break;
        case BoxPosition::Custom: panelRect->SetAt(sides); break;
    }
    panelRect->SetAnchoredPosition(box.Position == BoxPosition::Custom ? box.CustomPosition : Vector2(0));
}

void TutorialPanel::Show(const TutorialTextBox& box) {
    shown = box.Text;
    Write();
    if (tapToContinue) tapToContinue->SetActive(box.TapToContinue);
    ConfigurePosition(box);
    if (panelImage) panelImage->SetSprite(GetFace(box.Expression));
    SceneObject& panel = panelRect->GetObject();
    panel.SetActive(true);
    Tween::KillAll(canvasGroup.Get()), Tween::KillAll(&panel);
    ElementTween::Fade(*canvasGroup, 1, moveSeconds, Clock::Real).SetEase(Ease::OutBack);
    Tween::Scale(panel, 1, moveSeconds, Clock::Real).SetEase(Ease::OutBounce);
}

void TutorialPanel::Hide() {
    SceneObject& panel = panelRect->GetObject();
    Tween::KillAll(canvasGroup.Get()), Tween::KillAll(&panel);
    ElementTween::Fade(*canvasGroup, 0, moveSeconds, Clock::Real).SetEase(Ease::InBack);
    Tween::Scale(panel, 0, moveSeconds, Clock::Real).SetEase(Ease::InBack).OnComplete(&panel, [&panel] { panel.SetActive(false); });
}
