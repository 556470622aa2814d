// Slides the tab bar in when a level starts and out when it ends. Until it has arrived nothing on it can be touched.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class AdjustScreen;
class Element;
class TabGroup;

class UINavigationDock : public Component {
public:
    Needed<Element> navigation;
    Ref<SceneObject> blockInput;
    Ref<TabGroup> tabGroup;
    Ref<AdjustScreen> adjustScreen;
    float openedPos = 0, closedPos = -400;

    void Open();
    void Close();
    void OnLevelFinish();

    FIELDS(UINavigationDock, Component, navigation, blockInput, tabGroup, adjustScreen, openedPos, closedPos)
    OPERATIONS(UINavigationDock, Open, Close)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void SetBlocked(bool);
    void Slide(float to, Ease);

    Tween navigationAnimation;
};
