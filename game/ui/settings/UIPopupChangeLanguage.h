// The eleven languages. Picking one asks first, because the program starts again in the new language.
#pragma once
#include "engine/text/Texts.h"
#include "game/ui/settings/SettingsPopup.h"

class Button;
class KV_SaveGroup;
class Label;

class UIPopupChangeLanguage : public SettingsPopup {
public:
    Needed<KV_SaveGroup> playerConfigsSave;
    Needed<Button> enButton, itButton, ptButton, deButton, esButton, ruButton, krButton, jpButton, frButton, zhHansButton, zhHantButton;
    Needed<Button> yesButton, noButton;
    Needed<Label> confirmText;
    LocalizedString confirmChangeLanguage;  // with the language's name
    Needed<KV_Sequence> showConfirmAnimation, hideConfirmAnimation;

    void ChangeLocale(int index);  // asks whether it is meant
    void Confirm();
    void CloseConfirm();

    FIELDS(UIPopupChangeLanguage, SettingsPopup, playerConfigsSave, enButton, itButton, ptButton, deButton, esButton, ruButton, krButton,
           jpButton, frButton, zhHansButton, zhHantButton, yesButton, noButton, confirmText, confirmChangeLanguage,
           showConfirmAnimation, hideConfirmAnimation)
    OPERATIONS(UIPopupChangeLanguage, ChangeLocale, Confirm, CloseConfirm)

protected:
    void OnFirstFrame() override;

private:
    Routine Change();

    bool changingLanguage = false;
    int localeID = 0;
};
