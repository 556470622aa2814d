// The way to the diaries: it is there once expeditions are.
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
