#include "game/hero/data/HeroData.h"
#include "engine/data/Registry.h"
#include "engine/ui/Sprite.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(HeroData);
REGISTER_AS(SharedVariable<Ref<HeroData>>, HeroDataVariable);
REGISTER_AS(SharedVariable<std::vector<Ref<HeroData>>>, HeroDataValueList);
