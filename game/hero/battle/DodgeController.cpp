#include "game/hero/battle/DodgeController.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"

REGISTER(DodgeController);

bool DodgeController::Dodged() const { return dodgeChance > 0 && Random::Share() < dodgeChance; }
