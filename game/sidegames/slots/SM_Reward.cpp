#include "game/sidegames/slots/SM_Reward.h"
#include "engine/data/Registry.h"

REGISTER(SM_Reward);
REGISTER(SM_MissionSO);
