/*
 * Offers the quality levels and passes each choice to the QualityRuntimeController, which holds
 * the mode and the level in effect. The window keeps no copy of them: UpdateButtons reads both
 * from the controller when the window is enabled or opened, after a choice and on the controller's
 * Changed event. The levels are 0 for high, 1 for medium and 2 for low.
 */
#include "game/ui/settings/UIPopupChangeQuality.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(UIPopupChangeQuality);

void UIPopupChangeQuality::OnStart() {
    highButton->onClick.Register(this, [this] { ChangeQuality(0); });
    mediumButton->onClick.Register(this, [this] { ChangeQuality(1); });
    lowButton->onClick.Register(this, [this] { ChangeQuality(2); });
    if (automaticButton) automaticButton->onClick.Register(this, &UIPopupChangeQuality::ChangeToAutomatic);
}

void UIPopupChangeQuality::OnEnable() {
    auto controller = QualityRuntimeController::EnsureInitialized();
    controller->ConfigurePreferences(playerConfigs);
    controller->Changed.Register(this, &UIPopupChangeQuality::UpdateButtons);
    UpdateButtons();
}

void UIPopupChangeQuality::OnDisable() {
    // Asks for the instance that exists instead of ensuring one, since without a controller there
    // is nothing to unregister from.
    if (auto controller = QualityRuntimeController::Instance()) controller->Changed.Unregister(this, &UIPopupChangeQuality::UpdateButtons);
}

void UIPopupChangeQuality::OnOpen() {
    UpdateButtons();
    UIGenericWindow::OnOpen();
}

void UIPopupChangeQuality::ChangeQuality(int level) {
    QualityRuntimeController::EnsureInitialized()->SetManualPreference(playerConfigs, level);
    UpdateButtons();
    Hide();
}

void UIPopupChangeQuality::ChangeToAutomatic() {
    QualityRuntimeController::EnsureInitialized()->SetAutomaticPreference(playerConfigs);
    UpdateButtons();
    Hide();
}

/// The level that is in use is marked. One that the automatic mode found can still be picked, to keep it for good.
void UIPopupChangeQuality::UpdateButtons() {
    auto controller = QualityRuntimeController::EnsureInitialized();
    bool isManual = controller->Mode() == QualityPreferenceMode::Manual;
    const Needed<Button>* buttons[] = {&highButton, &mediumButton, &lowButton};
    // In manual mode at level 1, medium is marked and can't be tapped. In automatic mode at level
    // 1 it is marked too, but a tap on it makes 1 the manual choice.
    for (int level = 0; level < 3; ++level) {
        bool isCurrent = level == controller->EffectiveQuality();
        (*buttons[level])->SetColour(isCurrent ? chosenColour : otherColour);
        (*buttons[level])->SetInteractable(!isCurrent || !isManual);
    }
    if (automaticButton) automaticButton->SetColour(isManual ? otherColour : chosenColour);
    static const LocalizedString names[] = {"settings.High"_text, "settings.Medium"_text, "settings.Low"_text, "ui.Automatic"_text};
    // Index 3 is the name for automatic. The clamp keeps a manual level inside the three names
    // before it: a 5 would read as Low.
    if (current) current->SetLocalized(names[isManual ? std::clamp(controller->EffectiveQuality(), 0, 2) : 3]);
}
