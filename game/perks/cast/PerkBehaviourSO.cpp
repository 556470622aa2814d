#include "game/perks/cast/PerkBehaviourSO.h"
#include "engine/data/Registry.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkEffectAsset);
REGISTER(PerkCasterAsset);
REGISTER(PerkBehaviourSO);
