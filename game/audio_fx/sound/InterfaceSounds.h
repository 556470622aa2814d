// What buttons and switches sound like that say nothing else.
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
