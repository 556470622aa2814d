// The one who explains, and what he says: a single sentence beside his picture. The widget "TutorialVoice" has all of it.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "game/tutorial/types.h"

class Element;
class Label;
class Picture;
class Sprite;
struct TutorialTextBox;

class TutorialPanel : public Component {
public:
    Needed<Label> text;
    Needed<Element> panelRect, canvasGroup;  // grows; fades
    Ref<SceneObject> tapToContinue;
    Ref<Picture> panelImage;
    Ref<Sprite> panelHappy, panelIndicating, panelSmurk, panelThinking;
    Vector2 up{0.5f, 0.2f}, down{0.5f, 0.8f}, center{0.5f};  // in the window, from the upper left

    void Show(const TutorialTextBox&);
    void Hide();

    FIELDS(TutorialPanel, Component, text, panelRect, canvasGroup, tapToContinue, panelImage, panelHappy, panelIndicating, panelSmurk,
           panelThinking, up, down, center)
    OPERATIONS(TutorialPanel, Hide)

protected:
    void OnCreate() override;

private:
    void Write();
    void ConfigurePosition(const TutorialTextBox&);
    Ref<Sprite> GetFace(PanelExpression) const;

    LocalizedString shown;
};
