// Slides in the buttons over the battle that cost something when a level starts, and out at its end. A challenge only has them once
// the perks are unlocked.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class AdjustScreen;
class Element;
class TabLockedButton;

class UIResourceButtons : public Component {
public:
    Needed<Element> mainRect;
    Ref<Element> topRect;         // slides in once the perks are unlocked, and stays
    float topOpenedPos = 0, topClosedPos = 0;
    Ref<SceneObject> blockInput;  // lies over the buttons until they have arrived
    Ref<AdjustScreen> adjustScreen;
    float openedPos = 0, openedPosChallenge = 0, closedPos = -700;
    Usual<TabLockedButton> tabLockedPerk{"PerksLock"};

    void Open();
    void Close();

    FIELDS(UIResourceButtons, Component, mainRect, topRect, topOpenedPos, topClosedPos, blockInput, adjustScreen, openedPos,
           openedPosChallenge, closedPos, tabLockedPerk)
    OPERATIONS(UIResourceButtons, Open, Close)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void Slide(float to, Ease);
    void ShowTop();
    Tween animation;
};
