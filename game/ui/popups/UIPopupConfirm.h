// The window for all questions with yes and no. To ask one, fill a PopupConfirmData and raise TheInterface().openConfirm with it.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/UIGenericWindow.h"

class Picture;

struct PopupConfirmData {
    std::string Title, Description, PositiveButton, NegativeButton;
    std::function<void()> PositiveAction, NegativeAction;  // called after the window has closed
    KV_SkeletalButton::ButtonColor PositiveButtonColor = KV_SkeletalButton::ButtonColor::Green;
    bool DisableNegativeButton = false;
    Ref<Template> Panel;   // a stage with a Camera, shown as a picture of what the question is about
    bool CanWait = false;  // the back key and a tap beside the window close it without an answer: it will be asked again
    FIELDS(PopupConfirmData, NoBase, Title, Description, PositiveButton, NegativeButton, PositiveButtonColor, DisableNegativeButton, CanWait)
};
using PopupConfirmDataEvent = SharedEvent<PopupConfirmData>;

/// Any window that asks something and has two answers.
class QuestionWindow : public UIGenericWindow {
public:
    Needed<Label> titleText, descriptionText;
    Needed<KV_SkeletalButton> positiveButton, negativeButton;
    Ref<SceneObject> panel;  // shown when the question has a picture
    Ref<Picture> picture;

    FIELDS(QuestionWindow, UIGenericWindow, titleText, descriptionText, positiveButton, negativeButton, panel, picture)

protected:
    void OnStart() override;
    void Ask(const PopupConfirmData&);  // replaces a question that is still open

private:
    void End(const std::function<void()>& action);
    PopupConfirmData data;
};

class UIPopupConfirm : public QuestionWindow {
public:
    FIELDS(UIPopupConfirm, QuestionWindow)
protected:
    void OnStart() override;
};

/// Asks before the player's account is deleted. It stays open until that is done.
class UIPopupConfirmAccountDelete : public UIGenericWindow {
public:
    Needed<KV_SkeletalButton> confirmButton;
    void Show(std::function<void()> onConfirm);
    FIELDS(UIPopupConfirmAccountDelete, UIGenericWindow, confirmButton)
};
