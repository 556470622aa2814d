// The form for terms and privacy, with pages to read. In regions that require consent it also lets the player choose about ads, which the
// settings offer later, too.
#pragma once
#include "engine/services/views/PromptView.h"

class Toggle;

class ConsentView : public PromptView {
public:
    Needed<SceneObject> veil;    // covers the game; a tap on it closes the form. Off until the player has answered once
    Needed<Element> popup;
    Needed<SceneObject> choice;  // only shown in regions that require consent
    Needed<Toggle> allowsSuitedAds;
    std::vector<Ref<SceneObject>> pages;

    void Close();  // the page that is open, or else the form

    FIELDS(ConsentView, PromptView, veil, popup, choice, allowsSuitedAds, pages)
    OPERATIONS(ConsentView, Close)

protected:
    void OnFirstFrame() override;
    void Show(const ServicePrompt&) override;

private:
    bool ClosePages();
};
