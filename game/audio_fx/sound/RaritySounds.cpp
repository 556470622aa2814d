#include "game/audio_fx/sound/RaritySounds.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/economy/types.h"

REGISTER(RaritySounds);

void RaritySounds::Play(Rarity rarity) const { KV_AudioHelper::Play(sounds.Get(rarity)); }
