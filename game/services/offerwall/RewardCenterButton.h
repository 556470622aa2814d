// Where the game lets the reward centre's button float, and that it stands still behind the reward centre's screen.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Element;

/// Shows the centre's button beside an element of the game's own interface, as long as this component is on.
class RewardCenter_ButtonShowManager : public Component {
public:
    int sortOrder = 16;
    Ref<Element> rcPositionReference;
    float xOffset = 0, yOffset = 0;  // parts of the screen
    float delay = 0;                 // seconds: a window that grows as it opens must stand first

    void ShowButton();
    void HideButton();
    static Vector2 GetBottomLeftNormalized(const Element*);  // in parts of the screen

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
    bool initializedPosition = false;  // it is found once, and again when the window has another shape
};

class RewardCenter_GamePauseManager : public Component {
public:
    Usual<SharedBool> RewardCenterScreen_isShowing;
    void SetPauseManager(bool now, bool before);
    FIELDS(RewardCenter_GamePauseManager, Component, RewardCenterScreen_isShowing)
protected:
    void OnFirstFrame() override;
};
