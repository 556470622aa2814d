#include "game/hero/skills/PassiveSkillValues.h"
#include "engine/data/Registry.h"

REGISTER(PassiveSkillValues);
