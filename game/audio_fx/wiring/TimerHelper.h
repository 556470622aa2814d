// Timers, sounds and particles that designers wire without code.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class KV_SoundSet;
class ParticleEffect;

class TimerHelper : public Component {
public:
    float duration = 1;  // seconds
    bool isRealtime = false;
    CallList<> callback;

    void StartTimer() { timer = StartRoutine(Run()); }  // one that still runs goes on, yet can't be cancelled any more
    void CancelTimer() { StopRoutine(timer); }
    void StopTimerRoutine() { CancelTimer(); }

    FIELDS(TimerHelper, Component, duration, isRealtime, callback)
    OPERATIONS(TimerHelper, StartTimer, CancelTimer, StopTimerRoutine)

private:
    Routine Run();
    Routines::Id timer = 0;
};

/// Plays a sound at most so often.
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
    Ref<ParticleEffect> particleSystemTarget;  // its own, if nothing is set
    void PlayIfNotPlaying();
    FIELDS(ParticleSystemHelper, Component, particleSystemTarget)
    OPERATIONS(ParticleSystemHelper, PlayIfNotPlaying)
};
