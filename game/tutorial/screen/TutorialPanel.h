// The panel in which Old Wick explains something: a single sentence beside his picture. The widget "TutorialVoice" is such a panel.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "game/tutorial/types.h"

class Element;
class KV_SoundSet;
class Label;
struct TutorialTextBox;

class TutorialPanel : public Component {
public:
    Needed<Label> text;
    Needed<Element> panelRect, canvasGroup;  // the one grows, the other fades
    Ref<SceneObject> tapToContinue;
    Ref<SceneObject> panelSmurk, panelHappy, panelIndicating, panelThinking;  // Wick's picture for each expression
    Ref<KV_SoundSet> appears;
    Vector2 up{0.5f, 0.2f}, top{0.5f, 0.08f}, down{0.5f, 0.8f}, center{0.5f};  // places in the window, from [0, 0] at the upper left to [1, 1]

    void Show(const TutorialTextBox&, const std::vector<Rect>& taken = {});  // taken: parts of the window to leave free, if possible
    void ConfigurePosition(const TutorialTextBox&, const std::vector<Rect>& taken);
    bool IsShown() const { return isShown; }
    void Hide();

    FIELDS(TutorialPanel, Component, text, panelRect, canvasGroup, tapToContinue, panelSmurk, panelHappy, panelIndicating,
           panelThinking, appears, up, top, down, center)
    OPERATIONS(TutorialPanel, Hide)

protected:
    void OnCreate() override;

private:
    void Write();
    void StopMoving();
    float CountCovered(Vector2 at, const std::vector<Rect>& taken) const;
    void ShowMood(PanelExpression);

    LocalizedString shown;
    bool isShown = false;
};
