#include "game/progression/challenges/ChallengeConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedVariable.h"
#include "game/level/enemies/EnemyStats.h"
#include "game/level/run/LevelConfiguration.h"

REGISTER(ChallengeConfiguration);
REGISTER_AS(SharedVariable<Ref<ChallengeConfiguration>>, ChallengeConfigurationVariable);
