// Plays one sound or piece of music at a time, equally loud in both ears. It only keeps the time, so that a clip also ends in a
// headless game; the Speakers make it audible.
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
    bool playsAtOnce = true;  // plays when it is enabled, if it has a clip

    void Play();   // continues after Pause(), else starts from the beginning
    void Pause();
    void Stop();   // disabling the component does the same
    void SetVolume(float to) { volume = to; }
    void SetPitch(float to) { pitch = to; }

    bool IsPlaying() const { return state == State::Playing; }  // false while paused, and after the end of the clip
    bool IsPaused() const { return state == State::Paused; }
    double GetTime() const { return time; }                     // the position in the clip, in seconds
    void SetTime(double to) { time = to; }                      // call it right after Play, to start at that position
    std::uint32_t GetRun() const { return run; }                // changes each time that it starts from the beginning

    static void StepAll(double realSeconds);  // called by the application each frame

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
