// Plays one clip at a time, the same in both ears. Its time is the game's: a clip ends after its length at its pitch,
// whether somebody listens or not. The Speakers make heard what plays.
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/object/Component.h"

class AudioMixerGroup;

class AudioSource : public Component {
public:
    Ref<AudioClip> clip;
    Ref<AudioMixerGroup> group;
    float volume = 1, pitch = 1;
    bool loop = false;
    bool playsAtOnce = true;  // when it is enabled, if it has a clip

    void Play();   // goes on after a pause, else begins anew
    void Pause();
    void Stop();   // so does disabling it
    void SetVolume(float to) { volume = to; }
    void SetPitch(float to) { pitch = to; }

    bool IsPlaying() const { return state == State::Playing; }  // not while it is paused, nor when the clip has ended
    bool IsPaused() const { return state == State::Paused; }
    double GetTime() const { return time; }                     // seconds of the clip that are over
    void SetTime(double to) { time = to; }                      // right after Play: it begins there
    std::uint32_t GetRun() const { return run; }                // another one each time that it begins

    static void StepAll(double realSeconds);  // the application's

    FIELDS(AudioSource, Component, clip, group, volume, pitch, loop, playsAtOnce)
    OPERATIONS(AudioSource, Play, Pause, Stop, SetVolume, SetPitch)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class State : std::uint8_t { Stopped, Playing, Paused };
    void Step(double realSeconds);

    State state = State::Stopped;
    double time = 0;
    std::uint32_t run = 0;
};
