#include "engine/audio/AudioSource.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"

REGISTER(AudioSource);

void AudioSource::OnEnable() {
    Statics<Roster<AudioSource>>().Enter(*this);
    if (playsAtOnce && clip) Play();
}
void AudioSource::OnDisable() {
    Stop();
    Statics<Roster<AudioSource>>().Leave(*this);
}

void AudioSource::Play() {
    if (!clip || !IsActiveAndEnabled()) return;
    if (state != State::Paused) {
        time = 0;
        ++run;
    }
    state = State::Playing;
}
void AudioSource::Pause() { if (IsPlaying()) state = State::Paused; }
void AudioSource::Stop() { state = State::Stopped; }

void AudioSource::Step(double realSeconds) {
    if (!IsPlaying()) return;
    const double length = clip ? clip->length : 0;
    time += realSeconds * std::max(pitch, 0.f);
    if (time < length) return;
    if (loop && length > 0) time = std::fmod(time, length);
    else if (!loop) Stop();
}

void AudioSource::StepAll(double realSeconds) {
    Statics<Roster<AudioSource>>().Each([&](AudioSource& source) { source.Step(realSeconds); });
}
