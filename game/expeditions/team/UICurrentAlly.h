// A place in the team in UIExpeditionAllies. An ally there can be selected, to be replaced or removed.
#pragma once
#include "game/expeditions/team/UIAddAllyButton.h"

class UICurrentAlly : public UIAddAllyButton {
public:
    Needed<SceneObject> selected;

    void SetSelected(bool);

    FIELDS(UICurrentAlly, UIAddAllyButton, selected)
};
