#include "engine/audio/AudioMixer.h"
#include "engine/data/Registry.h"

REGISTER(AudioMixer);
REGISTER(AudioMixerGroup);

float AudioMixer::GetParameter(const std::string& parameter) const {
    const float* known = parameters.Find(parameter);
    return known ? *known : 0;
}

float AudioMixerGroup::GetGain() const {
    float sum = decibels + (mixer ? mixer->GetParameter(parameter) : 0);
    return sum <= AudioMixer::silence ? 0 : std::pow(10.f, sum / 20);
}
