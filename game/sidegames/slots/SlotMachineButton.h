// Shows the way to the slot machine while the fair is in town.
#pragma once
#include "engine/object/Component.h"

class SlotMachineManagerSO;

class SlotMachineButton : public Component {
public:
    Usual<SlotMachineManagerSO> slotMachineManager{"SlotMachine"};
    Needed<SceneObject> shown;
    FIELDS(SlotMachineButton, Component, slotMachineManager, shown)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
};
