#include "game/sidegames/slots/SlotMachineButton.h"
#include "engine/data/Registry.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"

REGISTER(SlotMachineButton);

void SlotMachineButton::OnFirstFrame() {
    TheSidegames().slotMachine->OnChange.Register(this, &SlotMachineButton::Refresh);
    Refresh();
}

void SlotMachineButton::Refresh() { shown->SetActive(TheSidegames().slotMachine->IsActiveNow()); }
