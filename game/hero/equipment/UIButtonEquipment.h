// Shows a mark on the button that leads to the weapons, while the player can upgrade one of them.
#pragma once
#include "engine/object/Component.h"

class UIButtonEquipment : public Component {
public:
    Needed<SceneObject> upgradeIcon;

    FIELDS(UIButtonEquipment, Component, upgradeIcon)

protected:
    void OnFirstFrame() override;

private:
    void Check();
};
