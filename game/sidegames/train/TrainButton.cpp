#include "game/sidegames/train/TrainButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"

REGISTER(TrainButton);

void TrainButton::OnFrame() {
    bool rests = TheSidegames().trainDetour->LeftAccesses() <= 0;
    if (std::exchange(isResting, rests) != rests) button->SetInteractable(!rests);
}
