#include "game/progression/challenges/ChallengeAwards.h"
#include "engine/data/Registry.h"

REGISTER(AwardFormulaBossRush);
REGISTER(AwardFormulaCampLiberation);
