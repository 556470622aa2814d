// Small components for buttons: UIButtonInterface slides one in when it is of use, UIButtonOpenLink opens a web page.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/time/Ease.h"
#include "game/progression/Gate.h"

/// A button of the battle's screen that slides in once the player has come far enough, and stays grey until he may use it.
class UIButtonInterface : public Component {
public:
    enum class Direction { Horizontal, Vertical };

    KV_SharedBoolReference canShow = true;
    KV_SharedIntReference levelShow;
    Gate opens;
    Direction direction = Direction::Horizontal;
    float openPosition = 0, closedPosition = 0;
    float timeAnimationOpen = 0.5f, timeAnimationClose = 0.3f;
    Ease easeOpen = Ease::OutBack, easeClose = Ease::InBack;
    Ref<SharedBoolEvent> onChangeCanView;
    Ref<SharedVoidEvent> onLevelWin, onLevelLose, onLevelStart;
    CallList<> onClick, onClickDisabled;

    bool CanShow() const;
    bool Unlocked() const { return opens.IsOpen(); }
    void CheckShow();
    void Show();
    void Hide();

    FIELDS(UIButtonInterface, Component, canShow, levelShow, opens, direction, openPosition, closedPosition,
           timeAnimationOpen, timeAnimationClose, easeOpen, easeClose, onChangeCanView, onLevelWin, onLevelLose, onLevelStart,
           onClick, onClickDisabled)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    Routine AwaitShow();
    void Slide(bool open);
    void Click();
    bool isOpen = false, animating = false;
};
NAMES(UIButtonInterface::Direction, Horizontal, Vertical)

/// Opens a page in the browser.
class UIButtonOpenLink : public Component {
public:
    std::string link;
    void Open();
    FIELDS(UIButtonOpenLink, Component, link)
    OPERATIONS(UIButtonOpenLink, Open)
protected:
    void OnFirstFrame() override;
};
