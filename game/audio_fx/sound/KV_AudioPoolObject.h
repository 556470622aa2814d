// One of the audio manager's sources, and what it plays at the moment.
#pragma once
#include "engine/audio/AudioSource.h"
#include "game/audio_fx/types.h"

class KV_AudioPoolObject : public Component {
public:
    Ref<AudioSource> Source;
    int Id = -1;
    KV_SoundType Type = KV_SoundType::FX;
    bool Loop = false, FollowsGameSpeed = false;

    void Clear();

    FIELDS(KV_AudioPoolObject, Component, Source, Id, Type, Loop, FollowsGameSpeed)

protected:
    void OnCreate() override;
};
