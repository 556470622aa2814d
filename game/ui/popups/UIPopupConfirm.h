// The game's one question with yes and no. Whoever has one fills a PopupConfirmData and raises "@OpenConfirm" with it.
#pragma once
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/UIGenericWindow.h"

struct PopupConfirmData {
    std::string Title, Description, PositiveButton, NegativeButton;
    std::function<void()> PositiveAction, NegativeAction;  // after the popup has closed
    KV_SkeletalButton::ButtonColor PositiveButtonColor = KV_SkeletalButton::ButtonColor::Green;
    bool DisableNegativeButton = false;
    FIELDS(PopupConfirmData, NoBase, Title, Description, PositiveButton, NegativeButton, PositiveButtonColor, DisableNegativeButton)
};
using PopupConfirmDataEvent = SharedEvent<PopupConfirmData>;

class UIPopupConfirm : public UIGenericWindow {
public:
    Needed<Label> titleText, descriptionText;
    Needed<KV_SkeletalButton> positiveButton, negativeButton;
    Needed<PopupConfirmDataEvent> requestOpenPopupConfirm;
    Ref<SharedVoidEvent> requestClosePopupConfirm;

    FIELDS(UIPopupConfirm, UIGenericWindow, titleText, descriptionText, positiveButton, negativeButton, requestOpenPopupConfirm,
           requestClosePopupConfirm)

protected:
    void OnStart() override;

private:
    void Show(const PopupConfirmData&);
    void End(const std::function<void()>& action);
    PopupConfirmData data;
};

/// Asks before the player's account is deleted. It stays open until that is done.
class UIPopupConfirmAccountDelete : public UIGenericWindow {
public:
    Needed<KV_SkeletalButton> confirmButton;
    void Show(std::function<void()> onConfirm);
    FIELDS(UIPopupConfirmAccountDelete, UIGenericWindow, confirmButton)
};
