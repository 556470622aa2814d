// The popup above a worker's card: says what the worker would add, and follows the card while the list scrolls. Buildings and
// expeditions use it.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class Element;
class KV_SoundSet;
class Label;
class Picture;
class UIWorker;

class UIPopupWorker : public Component {
public:
    Needed<Element> panel;
    Needed<Label> allyNameText, allyBonus, noAllyBonus;
    Needed<Picture> workerIcon;
    Usual<KV_SoundSet> soundOnOpenAny{"SFX_OpenWindow"}, soundOnCloseAny{"SFX_CloseWindow"};

    void Show(UIWorker&);
    void Hide();
    bool IsOpen() const { return isOpen; }

    FIELDS(UIPopupWorker, Component, panel, allyNameText, allyBonus, noAllyBonus, workerIcon, soundOnOpenAny, soundOnCloseAny)
    OPERATIONS(UIPopupWorker, Hide)

protected:
    void OnAfterFrame() override { if (isOpen) Follow(); }

private:
    void Follow();

    Ref<UIWorker> uiWorker;
    Tween openAnimation;
    bool isOpen = false;
};
