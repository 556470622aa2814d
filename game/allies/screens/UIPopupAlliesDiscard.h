// The question before allies are discarded for good; it shows their cards.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/windows/UIWindow.h"

class AlliesManager;
class KV_SkeletalButton;

class UIPopupAlliesDiscard : public UIWindow {
public:
    Needed<Template> templateAllyDiscard;  // a UIAllyCard
    Needed<SceneObject> cards;
    Needed<KV_SkeletalButton> cancelButton, confirmButton;

    void OnClickConfirm();
    void OnClickCancel() { Close(); }

    FIELDS(UIPopupAlliesDiscard, UIWindow, templateAllyDiscard, cards, cancelButton, confirmButton)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    bool isConfirmed = false;
};
