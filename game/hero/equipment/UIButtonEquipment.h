// A mark on the button to the weapons: it shows that one of them can rise a level.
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
