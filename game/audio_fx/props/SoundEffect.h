// A sound of the scene that obeys the player's switch for sound effects.
#pragma once
#include "engine/object/Component.h"

class AudioSource;
class KV_AudioManager;

class SoundEffect : public Component {
public:
    bool background = false;  // begins by itself
    Ref<AudioSource> source;

    void Play();
    void Stop();

    FIELDS(SoundEffect, Component, background, source)
    OPERATIONS(SoundEffect, Play, Stop)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static bool IsOn();
    void FollowSwitch();

    bool isPlaying = false;
};
