// What the program sets up once, at its very start.
#pragma once
#include "engine/object/Component.h"

class InitialSettings : public Component {
public:
    FIELDS(InitialSettings, Component)
protected:
    void OnFirstFrame() override;
};
