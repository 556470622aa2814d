// The buttons over the battle that cost something: they come in when a level starts and leave at its end. A challenge only has
// them once the perks are open.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class AdjustScreen;
class Element;
class TabLockedButton;

class UIResourceButtons : public Component {
public:
    Needed<Element> mainRect;
    Ref<Element> topRect;         // comes in once the perks are open, and stays
    float topOpenedPos = 0, topClosedPos = 0;
    Ref<SceneObject> blockInput;  // lies over them until they have arrived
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
