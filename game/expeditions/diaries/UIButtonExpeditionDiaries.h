// The way to the diaries: it is there once expeditions are.
#pragma once
#include "engine/object/Component.h"

class TabLockedButton;

class UIButtonExpeditionDiaries : public Component {
public:
    Needed<TabLockedButton> tabLocked;
    Needed<SceneObject> button;
    FIELDS(UIButtonExpeditionDiaries, Component, tabLocked, button)

protected:
    void OnEnable() override;
};
