// Draws the prompts of services over the game: a question in a window, or an ad on a page of its own. Each PromptKind has its own view.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Prompts.h"

class Element;
class Label;
class Picture;

class PromptView : public Component {
public:
    PromptKind kind = PromptKind::Question;
    Needed<SceneObject> panel;  // off while there is no prompt of this kind
    Needed<Label> title, text;
    Ref<Label> countdown;
    Ref<Picture> icon;
    Ref<SceneObject> stage;  // holds what an ad's picture shows, and the camera that draws it
    Ref<Element> ground;     // lies behind it
    Ref<SceneObject> shield;  // takes taps for a moment after the prompt: a late one must not reach the game below
    Ref<SceneObject> guard;   // takes taps for the first moment: one that was meant for the game below is no answer
    std::vector<Ref<SceneObject>> buttons;  // each with a label named Title

    void Choose(int button) { ServicePrompts::Choose(button); }

    FIELDS(PromptView, Component, kind, panel, title, text, countdown, icon, stage, ground, shield, guard, buttons)
    OPERATIONS(PromptView, Choose)

protected:
    void OnEnable() override;
    void OnDisable() override { ServicePrompts::SetDrawn(false); }
    void OnFrame() override;
    virtual void Show(const ServicePrompt&);

private:
    void Stage(const std::string& figure);
    bool isNew = true;
    int shownNumber = 0;
    double shieldedUntil = 0, guardedUntil = 0;
    Ref<SceneObject> staged;
};
