// A switch for the sound effects or the music: {"use": "Toggle", "KV_ToggleButtonAudioBehaviour": {"audioType": "Background"}}
#pragma once
#include "engine/object/Component.h"

class Toggle;

class KV_ToggleButtonAudioBehaviour : public Component {
public:
    enum class AudioType { FX, Background };
    AudioType audioType = AudioType::FX;

    FIELDS(KV_ToggleButtonAudioBehaviour, Component, audioType)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;

private:
    void Change(bool isOn);
};
NAMES(KV_ToggleButtonAudioBehaviour::AudioType, FX, Background)
