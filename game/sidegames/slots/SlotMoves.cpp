// How the scripted player uses the slot machine: as long as he has tokens. Prizes he claims as everywhere.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static bool PullLever(Hand& hand) {
    auto* machine = TheWorld().Find<UIPopupSlotMachine>();
    if (!machine || !machine->IsOpen()) return false;
    auto& button = machine->slotMachineManager->PendingReward() ? machine->collectButton : machine->spinButton;
    return machine->slotMachineManager->Tokens() + bool(machine->slotMachineManager->PendingReward()) > 0 && button->GetObject().IsActive() && hand.Tap(button->GetObject());
}

static const PlayerMove pullLever("pulls the slot machine's lever", 3, PullLever);
