// The button of the slot machine, shown while the fair is in town.
#pragma once
#include "engine/object/Component.h"

class SlotMachineButton : public Component {
public:
    Needed<SceneObject> shown;
    FIELDS(SlotMachineButton, Component, shown)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
};
