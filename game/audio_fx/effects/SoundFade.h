// Plays a sound that fades out. It uses an AudioSource of its own, apart from the audio manager's pool and its limit.
#pragma once
#include "engine/object/Component.h"

class AudioSource;
class GameSpeed;
class KV_SoundSet;

class SoundFade : public Component {
public:
    Ref<GameSpeed> gameSpeed;
    Ref<KV_SoundSet> sound;
    float fadeStartTime = 1, fadeEndTime = 2;  // seconds

    void PlaySound();
    void OnChangeGameSpeed(float);

    FIELDS(SoundFade, Component, gameSpeed, sound, fadeStartTime, fadeEndTime)
    OPERATIONS(SoundFade, PlaySound)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<AudioSource> audioSource;  // on the same object
    float startVolume = 1, timer = 0;
    bool isPlaying = false;
};
