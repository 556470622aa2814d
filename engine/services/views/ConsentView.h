// The terms and the privacy of the player, with pages to read. His region may grant him a choice, which waits for him in the
// settings as well.
#pragma once
#include "engine/services/views/PromptView.h"

class Toggle;

class ConsentView : public PromptView {
public:
    Needed<SceneObject> veil;    // over the game, and closes the card. The first question has none: to go away is no answer
    Needed<Element> popup;
    Needed<SceneObject> choice;  // only where there is one
    Needed<Toggle> allowsSuitedAds;
    std::vector<Ref<SceneObject>> pages;

    void Close();  // the page that he reads, or else the card

    FIELDS(ConsentView, PromptView, veil, popup, choice, allowsSuitedAds, pages)
    OPERATIONS(ConsentView, Close)

protected:
    void OnFirstFrame() override;
    void Show(const ServicePrompt&) override;

private:
    bool ClosePages();
};
