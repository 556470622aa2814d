// Play effects and sounds when wired events call them.
#pragma once
#include "engine/object/Component.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"

class KV_SoundSet;
class ParticleEffect;

class ParticlesController : public Component {
public:
    Ref<ParticleEffect> particle;

    void Play();
    void Stop();
    void Clear();

    FIELDS(ParticlesController, Component, particle)
    OPERATIONS(ParticlesController, Play, Stop, Clear)

protected:
    void OnFirstFrame() override;
};

/// Plays a sound, but not again within "rate" seconds.
class PlaySFX : public Component {
public:
    Ref<KV_SoundSet> soundSet;
    float rate = 0.3f;  // real seconds
    void Play();
    FIELDS(PlaySFX, Component, soundSet, rate)
    OPERATIONS(PlaySFX, Play)
private:
    double lastPlay = -1e9;
};

class ParticleSystemHelper : public Component {
public:
    Ref<ParticleEffect> particleSystemTarget;  // by default the one on this object
    void PlayIfNotPlaying();
    FIELDS(ParticleSystemHelper, Component, particleSystemTarget)
    OPERATIONS(ParticleSystemHelper, PlayIfNotPlaying)
};

/// The operations of KV_PlayingAudio under other names.
struct KV_PlayingAudioExtensions {
    static KV_AudioStatus GetSafeStatus(const KV_PlayingAudio& sound) { return sound.GetStatus(); }
    static bool IsPlayingSafe(const KV_PlayingAudio& sound) { return sound.GetStatus() == KV_AudioStatus::Playing; }
    static bool IsAliveSafe(const KV_PlayingAudio& sound) { return sound.IsAlive(); }
    static void SafePlay(const KV_PlayingAudio& sound) { sound.Play(); }
    static void SafePause(const KV_PlayingAudio& sound) { sound.Pause(); }
    static void SafeStop(const KV_PlayingAudio& sound) { sound.Stop(); }
};
