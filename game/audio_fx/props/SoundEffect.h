// A sound of the scene that obeys the player's switch for sound effects, and is silent during a pause.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class AudioSource;
class KV_AudioManager;

class SoundEffect : public Component {
public:
    bool background = false;  // plays as soon as it is enabled
    Ref<AudioSource> source;
    Ref<SharedBoolEvent> onPauseChange;

    void Play();
    void Stop();

    FIELDS(SoundEffect, Component, background, source, onPauseChange)
    OPERATIONS(SoundEffect, Play, Stop)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static bool IsOn();
    void Restart();
    void FollowSwitch();
    void FollowPause(bool isPaused);

    bool isPlaying = false;  // also while a pause silences it
};
