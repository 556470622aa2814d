/*
 * Draws the current prompt of ServicePrompts, checked anew in each frame. Prompts with a time go
 * to the view with isForAds and the others to its counterpart; the choice doesn't look at their
 * kind.
 */
#include "engine/services/PromptView.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(PromptView);

void PromptView::OnFrame() {
    const ServicePrompt* prompt = ServicePrompts::GetShown();
    bool isMine = prompt && (prompt->seconds > 0) == isForAds;
    panel->SetActive(isMine);
    if (!isMine) return;
    // Fills in the texts once for each prompt. Numbers start at 1, so the initial 0 matches none.
    if (std::exchange(shownNumber, ServicePrompts::GetNumber()) != ServicePrompts::GetNumber()) Show(*prompt);
    // Rounded up: 4.2 seconds left show as 5.
    if (countdown) countdown->SetText(fmt::format("{:.0f}", std::ceil(ServicePrompts::GetSecondsLeft())));
}

void PromptView::Show(const ServicePrompt& prompt) {
    auto& texts = Statics<Texts>();
    title->SetText(texts.Get(prompt.title));
    text->SetText(texts.Get(prompt.text));
    if (icon) icon->SetIcon(prompt.icon);
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        bool isThere = i < prompt.buttons.size();
        buttons[i]->SetActive(isThere);
        SceneObject* words = isThere ? buttons[i]->FindDescendant("Title") : nullptr;
        if (words) words->Get<Label>()->SetText(texts.Get(prompt.buttons[i]));
    }
}
