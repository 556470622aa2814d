// Three graphics levels, or the one that the device can bear.
#pragma once
#include "game/ui/settings/SettingsPopup.h"

class Button;
class KV_SaveGroup;

class UIPopupChangeQuality : public SettingsPopup {
public:
    Ref<KV_SaveGroup> playerConfigsSave;
    Needed<Button> highButton, mediumButton, lowButton;
    Ref<Button> automaticButton;
    std::string chosenColour = "chip", otherColour = "Grey";

    void Show() override;
    void ChangeQuality(int level);  // 0 is the best
    void ChangeToAutomatic();
    void UpdateButtons();

    FIELDS(UIPopupChangeQuality, SettingsPopup, playerConfigsSave, highButton, mediumButton, lowButton, automaticButton, chosenColour,
           otherColour)
    OPERATIONS(UIPopupChangeQuality, ChangeQuality, ChangeToAutomatic, UpdateButtons)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;
};
