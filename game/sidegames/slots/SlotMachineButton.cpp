#include "game/sidegames/slots/SlotMachineButton.h"
#include "engine/data/Registry.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"

REGISTER(SlotMachineButton);

void SlotMachineButton::OnFirstFrame() {
    slotMachineManager->OnChange.Register(this, &SlotMachineButton::Refresh);
    Refresh();
}

void SlotMachineButton::Refresh() { shown->SetActive(slotMachineManager->IsActiveNow()); }
