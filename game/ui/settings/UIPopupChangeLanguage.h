// The window for the game's language. Picking one of the eleven asks first, because the program starts again in the new language.
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/ui/windows/UIGenericWindow.h"

class Button;
class KV_SaveGroup;
class KV_Sequence;
class Label;

class UIPopupChangeLanguage : public UIGenericWindow {
public:
    Usual<KV_SaveGroup> playerConfigs;
    Needed<Button> enButton, itButton, ptButton, deButton, esButton, ruButton, krButton, jpButton, frButton, zhHansButton, zhHantButton;
    Needed<Button> yesButton, noButton;
    Needed<Label> confirmText;
    TextWith<1> confirmChangeLanguage;  // with the language's name
    Needed<KV_Sequence> showConfirmAnimation, hideConfirmAnimation;
    SurfaceWord chosenColour = "chip";

    void Show() { Open(); }
    void Hide() { Close(); }
    void ChangeLocale(int index);  // asks the player to confirm it
    void Confirm();
    void CloseConfirm();

    FIELDS(UIPopupChangeLanguage, UIGenericWindow, playerConfigs, enButton, itButton, ptButton, deButton, esButton, ruButton, krButton,
           jpButton, frButton, zhHansButton, zhHantButton, yesButton, noButton, confirmText, confirmChangeLanguage,
           showConfirmAnimation, hideConfirmAnimation, chosenColour)
    OPERATIONS(UIPopupChangeLanguage, Show, Hide, ChangeLocale, Confirm, CloseConfirm)

protected:
    void OnStart() override;

private:
    Routine Change();

    bool changingLanguage = false;
    int localeID = 0;
};
