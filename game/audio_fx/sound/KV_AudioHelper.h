// Plays sounds; nearly everything in the game uses it: KV_AudioHelper::Play(sfxOpen). Without a sound set, or while there is no audio
// manager, nothing plays.
#pragma once
#include "game/audio_fx/sound/KV_PlayingAudio.h"

class KV_SoundSet;

struct KV_AudioHelper {
    static KV_PlayingAudio Play(const Ref<KV_SoundSet>&);  // music loops, all else is heard once
    /// Plays the weapon of an ally beside the hero: softer, few at once, and no two of the same weapon, so that the hero's own leads.
    static KV_PlayingAudio PlayBeside(const Ref<KV_SoundSet>&);
    /// Plays until it is stopped. With pauseWithGameState it pauses whenever the game's state isn't Playing.
    static KV_PlayingAudio PlayLooped(const Ref<KV_SoundSet>&, bool pauseWithGameState = false);
};
