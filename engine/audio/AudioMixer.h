// How loud whole groups of sounds are: settings, ads and moments that everything steps back for turn them down together.
#pragma once
#include "engine/object/ConfigAsset.h"

class AudioMixer : public ConfigAsset {
public:
    static constexpr float silence = -80;  // decibels

    /// In decibels: 0 leaves the sounds as they are, silence and below mutes them.
    void SetParameter(const std::string& parameter, float decibels) { parameters[parameter] = decibels; }
    float GetParameter(const std::string& parameter) const;  // 0 if nobody has set it

    void OnEnable() override { parameters = {}; }
    FIELDS(AudioMixer, ConfigAsset)
    OPERATIONS(AudioMixer, SetParameter)

private:
    OrderedMap<std::string, float> parameters;
};

/// Where a source plays to. Without a group nothing turns it down.
class AudioMixerGroup : public ConfigAsset {
public:
    Ref<AudioMixer> mixer;
    std::string parameter;  // of the mixer, which this group follows; none for a group that always stays
    float decibels = 0;     // its own

    float GetGain() const;  // a factor, 0 for silence

    FIELDS(AudioMixerGroup, ConfigAsset, mixer, parameter, decibels)
};
