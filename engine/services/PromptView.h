// Draws what services show over the game: a question in a window, or an ad on a page of its own. One for each of the two.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Prompts.h"

class Label;
class Picture;

class PromptView : public Component {
public:
    bool isForAds = false;
    Needed<SceneObject> panel;  // off while there is nothing to show
    Needed<Label> title, text;
    Ref<Label> countdown;
    Ref<Picture> icon;
    std::vector<Ref<SceneObject>> buttons;  // each with a label named Title

    void Choose(int button) { ServicePrompts::Choose(button); }

    FIELDS(PromptView, Component, isForAds, panel, title, text, countdown, icon, buttons)
    OPERATIONS(PromptView, Choose)

protected:
    void OnEnable() override { ServicePrompts::SetDrawn(true); }
    void OnDisable() override { ServicePrompts::SetDrawn(false); }
    void OnFrame() override;

private:
    void Show(const ServicePrompt&);
    int shownNumber = 0;
};
