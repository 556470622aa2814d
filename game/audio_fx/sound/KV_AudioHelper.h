// How nearly everything in the game makes a sound: KV_AudioHelper::Play(sfxOpen). Without a sound set, or while no audio
// manager lives, nothing plays.
#pragma once
#include "game/audio_fx/sound/KV_PlayingAudio.h"

class KV_SoundSet;

struct KV_AudioHelper {
    static KV_PlayingAudio Play(const Ref<KV_SoundSet>&);  // music loops, all else is heard once
    /// Plays for all who fight beside the hero: softer, few at once, and each with another weapon, so that his own leads.
    static KV_PlayingAudio PlayBeside(const Ref<KV_SoundSet>&);
    /// Plays until it is stopped. Loops of the battle pause with the game's state.
    static KV_PlayingAudio PlayLooped(const Ref<KV_SoundSet>&, bool pauseWithGameState = false);
};
