// The handle of a sound that was started. Copies refer to the same sound. Once that has ended, or if it never began, every command is
// ignored.
#pragma once
#include "engine/shared/Event.h"
#include "game/audio_fx/types.h"

class KV_AudioManager;
class KV_AudioPoolObject;

class KV_PlayingAudio {
public:
    KV_PlayingAudio() = default;  // no sound
    static KV_PlayingAudio Empty() { return {}; }

    int GetId() const { return sound ? sound->id : -1; }
    KV_SoundType GetType() const { return sound ? sound->type : KV_SoundType::FX; }
    bool FollowsGameSpeed() const { return sound && sound->followsGameSpeed; }
    bool IsAlive() const { return sound && sound->isAlive; }
    KV_AudioStatus GetStatus() const { return IsAlive() ? sound->status : KV_AudioStatus::Stopped; }

    void Play() const;   // goes on after a pause
    void Pause() const;  // ends a sound that does not loop
    void Stop() const;
    void SetVolume(float share) const;  // share of its sound set's volume

    // Handlers get this handle; those of OnUpdate also the frame's length in the game's seconds. A sound that has ended calls none.
    template <class T, class Does> void OnUpdate(T* receiver, Does does) const { if (IsAlive()) sound->onUpdate.Register(receiver, does); }
    template <class T, class Does> void OnStop(T* receiver, Does does) const { if (IsAlive()) sound->onStop.Register(receiver, does); }

    explicit operator bool() const { return IsAlive(); }
    bool operator==(const KV_PlayingAudio& other) const { return sound == other.sound; }

private:
    friend class KV_AudioManager;
    KV_PlayingAudio(KV_AudioManager&, const KV_AudioPoolObject&);
    struct Sound {
        int id = -1;
        KV_SoundType type = KV_SoundType::FX;
        bool loops = false, followsGameSpeed = false, isAlive = true;
        KV_AudioStatus status = KV_AudioStatus::Stopped;
        Ref<KV_AudioManager> manager;
        Event<KV_PlayingAudio, float> onUpdate;
        Event<KV_PlayingAudio> onStop;
    };
    std::shared_ptr<Sound> sound;
};
