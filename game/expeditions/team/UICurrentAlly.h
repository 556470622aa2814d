// A place in the team where it is put together: whoever stands here can be chosen, to be replaced or to stay at home.
#pragma once
#include "game/expeditions/team/UIAddAllyButton.h"

class UICurrentAlly : public UIAddAllyButton {
public:
    Needed<SceneObject> selected;

    void SetSelected(bool);

    FIELDS(UICurrentAlly, UIAddAllyButton, selected)
};
