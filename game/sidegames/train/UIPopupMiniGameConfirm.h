// Asks before a side game begins: what it is, the best score so far, yes or no. Whoever has such a game raises "@OpenMiniGameConfirm".
#pragma once
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/UIGenericWindow.h"

struct PopupMiniGameConfirmData {
    std::string Title, Description, Description2, Highscore, PositiveButton, NegativeButton;
    std::function<void()> PositiveAction, NegativeAction;  // after the popup has closed
    KV_SkeletalButton::ButtonColor PositiveButtonColor = KV_SkeletalButton::ButtonColor::Green;
    bool DisableNegativeButton = false;
    FIELDS(PopupMiniGameConfirmData, NoBase, Title, Description, Description2, Highscore, PositiveButton, NegativeButton, PositiveButtonColor,
           DisableNegativeButton)
};
using PopupMiniGameConfirmEvent = SharedEvent<PopupMiniGameConfirmData>;

class UIPopupMiniGameConfirm : public UIGenericWindow {
public:
    Needed<Label> titleText, descriptionText, description2Text, highscore;
    Needed<KV_SkeletalButton> positiveButton, negativeButton;
    Usual<PopupMiniGameConfirmEvent> requestOpenPopupConfirm{"OpenMiniGameConfirm"};
    Ref<SharedVoidEvent> requestClosePopupConfirm;

    FIELDS(UIPopupMiniGameConfirm, UIGenericWindow, titleText, descriptionText, description2Text, highscore, positiveButton, negativeButton,
           requestOpenPopupConfirm, requestClosePopupConfirm)

protected:
    void OnStart() override;

private:
    void Show(const PopupMiniGameConfirmData&);
    void End(std::function<void()> action);
    PopupMiniGameConfirmData data;
};
