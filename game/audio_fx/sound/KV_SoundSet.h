// A sound as the game asks for it: clips of which each play takes one, how loud, and what it belongs to.
#pragma once
#include "engine/audio/AudioClip.h"
#include "game/audio_fx/types.h"
#include <random>

class KV_SoundSet : public ConfigAsset {
public:
    Ref<KV_SoundSet> extends;     // all of it holds but for what is said anew; both are one crowd
    std::string description;      // for designers
    AudioClips soundsElements;    // "@pistol" means all its takes
    bool followGameSpeed = true;  // in pitch; no music and nothing of the interface should
    float volume = 1;
    KV_SoundType soundType = KV_SoundType::FX;
    int mostAtOnce = 5;           // of a crowd only so many are heard, and leave room for others; 0: all
    float secondsBetween = 0.05f; // of a crowd: two in the same moment are only one that is too loud
    bool climbs = false;          // each that follows soon after another is the next note of a scale, up and down again
    float timeIsolated = 0;       // of an Isolated sound: seconds for which all else is silent

    const KV_SoundSet& GetCrowd() const { return extends ? extends->GetCrowd() : *this; }
    Ref<AudioClip> GetSound() const;  // one at random
    void PlayThisSound();             // for moments that designers wire
    bool IsTooSoon() const;           // after the last one of its crowd
    float Begin() const;              // of one that is heard now: answers with its pitch

    FIELDS(KV_SoundSet, ConfigAsset, extends, description, soundsElements, followGameSpeed, volume, soundType, mostAtOnce, secondsBetween, climbs, timeIsolated)
    OPERATIONS(KV_SoundSet, PlayThisSound)

protected:
    void OnEnable() override { begun = -1; }

private:
    mutable double begun = -1;  // in true time
    mutable int note = 0;
    mutable std::minstd_rand chance;  // its own: what is heard must not change how a fight goes
};
