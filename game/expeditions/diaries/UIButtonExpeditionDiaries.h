// Shows the button that opens the diaries once the expeditions' map is unlocked.
#pragma once
#include "engine/object/Component.h"

class TabLockedButton;

class UIButtonExpeditionDiaries : public Component {
public:
    Usual<TabLockedButton> mapLock;
    Needed<SceneObject> button;
    FIELDS(UIButtonExpeditionDiaries, Component, mapLock, button)

protected:
    void OnEnable() override;
};
