// The window for the graphics quality: one of three levels, or automatic, which is the level that the device can handle.
#pragma once
#include "engine/ui/look/Words.h"
#include "game/ui/windows/UIGenericWindow.h"

class Button;
class KV_SaveGroup;
class Label;

class UIPopupChangeQuality : public UIGenericWindow {
public:
    Usual<KV_SaveGroup> playerConfigs;
    Needed<Button> highButton, mediumButton, lowButton;
    Ref<Button> automaticButton;
    Ref<Label> current;  // a label in the settings with what is chosen
    SurfaceWord chosenColour = "chip", otherColour = "Grey";

    void Show() { Open(); }
    void Hide() { Close(); }
    void ChangeQuality(int level);  // 0 is the best
    void ChangeToAutomatic();
    void UpdateButtons();

    FIELDS(UIPopupChangeQuality, UIGenericWindow, playerConfigs, highButton, mediumButton, lowButton, automaticButton, current, chosenColour,
           otherColour)
    OPERATIONS(UIPopupChangeQuality, Show, Hide, ChangeQuality, ChangeToAutomatic, UpdateButtons)

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnOpen() override;
    void OnDisable() override;
};
