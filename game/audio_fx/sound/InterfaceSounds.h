// The common sounds of buttons and switches: for a press, a refusal, and a switch that flips. A "silent" button has none of them.
#pragma once
#include "engine/object/Component.h"

class KV_SoundSet;

class InterfaceSounds : public Component {
public:
    Ref<KV_SoundSet> press, refuse, flip;
    FIELDS(InterfaceSounds, Component, press, refuse, flip)

protected:
    void OnCreate() override;
};
