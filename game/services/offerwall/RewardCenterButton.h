// The game's side of the reward centre, a service with a floating button and a screen of its own: places the button, and pauses
// the game behind the screen.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Element;

/// Shows the reward centre's button beside an element of the game's interface while this component is enabled.
class RewardCenter_ButtonShowManager : public Component {
public:
    int sortOrder = 16;
    Ref<Element> rcPositionReference;
    float xOffset = 0, yOffset = 0;  // as parts of the screen
    float delay = 0;                 // seconds until it is shown: a window must have opened fully before the element has its place

    void ShowButton();
    void HideButton();
    static Vector2 GetBottomLeftNormalized(const Element*);  // as parts of the screen

    FIELDS(RewardCenter_ButtonShowManager, Component, sortOrder, rcPositionReference, xOffset, yOffset, delay)
    OPERATIONS(RewardCenter_ButtonShowManager, ShowButton, HideButton)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine Show();
    void PlaceAnew();
    Routines::Id showing{};
    Vector2 positionButton{0};
    bool initializedPosition = false;  // the place is computed once, and again after a resize
};

class RewardCenter_GamePauseManager : public Component {
public:
    Usual<SharedBool> RewardCenterScreen_isShowing;
    void SetPauseManager(bool now, bool before);
    FIELDS(RewardCenter_GamePauseManager, Component, RewardCenterScreen_isShowing)
protected:
    void OnFirstFrame() override;
};
