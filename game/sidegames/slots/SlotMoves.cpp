// How the scripted player uses the slot machine: it pulls the lever as long as it has tokens, and takes the prizes.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

static bool PullLever(Hand& hand) {
    auto* window = TheWorld().Find<UIPopupSlotMachine>();
    if (!window || !window->IsOpen()) return false;
    auto& machine = *TheSidegames().slotMachine;
    auto& button = machine.PendingReward() ? window->collectButton : window->spinButton;
    return machine.Tokens() + bool(machine.PendingReward()) > 0 && button->GetObject().IsActive() && hand.Tap(button->GetObject());
}

static const PlayerMove pullLever("pulls the slot machine's lever", 3, PullLever);
