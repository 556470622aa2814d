/*
 * Compares the prompt that is shown with this view's kind in every frame, and fills the page when
 * a prompt with a new number appears. Two time limits in unscaled time, which the game's pause
 * doesn't stop, keep stray taps away: one runs from the prompt's start, the other from its last
 * frame.
 */
#include "engine/services/views/PromptView.h"
#include "engine/data/Template.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

REGISTER(PromptView);

/// A view that is made after the frame's OnFrame() calls would show an empty page for a moment.
void PromptView::OnEnable() {
    ServicePrompts::SetDrawn(true);
    panel->SetActive(false);
}

void PromptView::OnFrame() {
    const ServicePrompt* prompt = ServicePrompts::GetShown();
    bool isMine = prompt && prompt->kind == kind;
    panel->SetActive(isMine);
    if (stage) stage->SetActive(isMine || std::exchange(isNew, false));  // on at first, too: prepares the picture
    // Pushed forward while the prompt is there, so the shield stays for 0.6 seconds after its last
    // frame.
    if (isMine) shieldedUntil = Time::Unscaled() + 0.6;
    if (shield) shield->SetActive(Time::Unscaled() < shieldedUntil);
    // The number tells two prompts of the same kind apart, even if one follows the other without a
    // gap. Show() also sets guardedUntil, so the guard must be switched after this line.
    if (isMine && std::exchange(shownNumber, ServicePrompts::GetNumber()) != ServicePrompts::GetNumber()) Show(*prompt);
    if (guard) guard->SetActive(isMine && Time::Unscaled() < guardedUntil);
    if (!isMine) return;
    // Rounded up: 4.2 seconds left read as 5, and 0 appears only when the time is up.
    if (countdown) countdown->SetText(fmt::format("{:.0f}", std::ceil(ServicePrompts::GetSecondsLeft())));
}

void PromptView::Stage(const std::string& figure) {
    if (staged) {  // at once, or this frame's picture shows both
        staged->SetActive(false);
        Destroy(*staged);
    }
    auto* model = Statics<Content>().Find<Template>(figure);
    staged = model ? &model->Instantiate(stage.Get()) : nullptr;
}

void PromptView::Show(const ServicePrompt& prompt) {
    guardedUntil = Time::Unscaled() + 0.6;
    auto& texts = Statics<Texts>();
    title->SetText(texts.Get(prompt.title));
    text->SetText(texts.Get(prompt.text));
    if (icon) icon->SetIcon(prompt.icon);
    if (ground) ground->SetSurface(prompt.ground);
    if (stage) Stage(prompt.figure);
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // A view may have more buttons than the prompt needs; the spare ones are switched off.
        bool isThere = i < prompt.buttons.size();
        buttons[i]->SetActive(isThere);
        SceneObject* words = isThere ? buttons[i]->FindDescendant("Title") : nullptr;
        if (words) words->Get<Label>()->SetText(texts.Get(prompt.buttons[i]));
    }
}
