// A sound of the game, as an asset: the clips of which each play takes one, its volume, its kind, and how many can be heard at once.
#pragma once
#include "engine/audio/AudioClip.h"
#include "game/audio_fx/types.h"
#include <random>

class KV_SoundSet : public ConfigAsset {
public:
    Ref<KV_SoundSet> extends;     // takes over all that isn't set here; both count as one crowd
    std::string description;      // for designers
    AudioClips soundsElements;    // "@pistol" means all its takes
    bool followGameSpeed = true;  // by its pitch; switch it off for music and the interface
    float volume = 1;
    KV_SoundType soundType = KV_SoundType::FX;
    int mostAtOnce = 5;           // most sounds of a crowd at the same time, which leaves room for others; 0: no limit
    float secondsBetween = 0.05f; // of a crowd: two in the same moment would sound as a single one that is too loud
    bool climbs = false;          // each one soon after another has the next note of a scale, up and down again
    float timeIsolated = 0;       // of an Isolated sound: seconds for which all else is silent

    const KV_SoundSet& GetCrowd() const { return extends ? extends->GetCrowd() : *this; }
    Ref<AudioClip> GetSound() const;  // one at random
    void PlayThisSound();             // for calls in content
    bool IsTooSoon() const;           // after the last sound of its crowd
    float Begin() const;              // notes that the sound begins now, and returns its pitch

    FIELDS(KV_SoundSet, ConfigAsset, extends, description, soundsElements, followGameSpeed, volume, soundType, mostAtOnce, secondsBetween, climbs, timeIsolated)
    OPERATIONS(KV_SoundSet, PlayThisSound)

protected:
    void OnEnable() override { begun = -1; }

private:
    mutable double begun = -1;  // when the crowd's last sound began, in real time
    mutable int note = 0;
    mutable std::minstd_rand chance;  // random numbers of its own: sounds must not change how a fight goes
};
