/*
 * Shows messages through a pool of UIWarning objects. ShowWarn() finds the scene's UIWarnings,
 * GetFor() picks or makes an object, and that object counts down and hides itself. Objects stay in
 * made after use, so the pool grows only when all of them are active with other texts.
 */
#include "game/ui/toasts/UIWarnings.h"
#include "engine/services/Prompts.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIWarnings);
REGISTER(UIWarning);
REGISTER_AS(SharedEvent<LocalizedString>, LocalizedStringEvent);

void UIWarnings::ShowWarn(std::string_view text, float seconds) {
    Log::Info("[UIWarnings] {}", text);
    if (auto* place = TheWorld().Find<UIWarnings>()) place->GetFor(text).Show(text, seconds);
}

void UIWarnings::ShowWarnTraining() {
    if (auto* place = TheWorld().Find<UIWarnings>()) ShowWarn(place->treeTraining.Get());
}

void UIWarnings::Hide(std::string_view text) {
    // Compares the whole text, so a caller must pass exactly what was shown.
    for (UIWarning* one : TheWorld().FindAll<UIWarning>()) if (one->text->GetText() == text) one->Hide();
}

void UIWarnings::OnFirstFrame() {
    if (showWarnString) showWarnString->Register(this, [](const std::string& text) { ShowWarn(text); });
    showMessage->Register(this, [](const LocalizedString& text) { ShowWarn(text.Get()); });
}

/// The object for a message: the one that shows it already, one that is free, or a new one.
UIWarning& UIWarnings::GetFor(std::string_view message) {
    // Looks through all objects for the same text before taking a free one. With a free object
    // first and "A" showing in the second, a new "A" restarts the second instead of appearing
    // twice.
    for (auto& one : made) if (one->GetObject().IsActiveSelf() && one->text->GetText() == message) return *one;
    for (auto& one : made) if (!one->GetObject().IsActiveSelf()) return *one;
    return *made.emplace_back(templateWarning->Instantiate(content.Get()).Get<UIWarning>());
}

void UIWarning::Show(std::string_view message, float seconds) {
    GameBoxHelper::StartVibration(vibrationFeedback);
    GetObject().MoveToFront();
    GetObject().SetActive(true);
    text->SetText(std::string(message));
    panel->PopIn();
    secondsLeft = seconds;
}

void UIWarning::Hide() {
    // Stops the countdown, so that OnFrame() doesn't hide a message again that was taken away
    // early.
    secondsLeft = 0;
    panel->PopOut();
}

/// Counts only the time in which the player can read the message: none under an ad.
void UIWarning::OnFrame() {
    // Hides once, on the frame that reaches zero: 1.5 seconds at 0.5 a frame go to 1, 0.5 and 0,
    // so the third frame hides it.
    if (secondsLeft > 0 && (secondsLeft -= ServicePrompts::GetTimeToAct()) <= 0) Hide();
}
