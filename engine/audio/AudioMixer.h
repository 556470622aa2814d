// The volume of whole groups of sounds, such as music: the settings, ads and important moments turn them down together.
#pragma once
#include "engine/object/ConfigAsset.h"

class AudioMixer : public ConfigAsset {
public:
    static constexpr float silence = -80;  // decibels

    /// Sets a volume in decibels: 0 leaves the sounds as they are, `silence` and below mutes them.
    void SetParameter(const std::string& parameter, float decibels) { parameters[parameter] = decibels; }
    float GetParameter(const std::string& parameter) const;  // 0 if it isn't set

    void OnEnable() override { parameters = {}; }
    FIELDS(AudioMixer, ConfigAsset)
    OPERATIONS(AudioMixer, SetParameter)

private:
    OrderedMap<std::string, float> parameters;
};

/// The group that an AudioSource belongs to. Without a group it always plays at its own volume.
class AudioMixerGroup : public ConfigAsset {
public:
    Ref<AudioMixer> mixer;
    std::string parameter;  // the mixer's parameter that this group follows; empty: none
    float decibels = 0;     // the group's own volume

    float GetGain() const;  // the volume as a factor, 0 for silence

    FIELDS(AudioMixerGroup, ConfigAsset, mixer, parameter, decibels)
};
