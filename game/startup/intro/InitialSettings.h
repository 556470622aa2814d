// Sets up at the program's very start what must exist only once: the QualityRuntimeController.
#pragma once
#include "engine/object/Component.h"

class InitialSettings : public Component {
public:
    FIELDS(InitialSettings, Component)
protected:
    void OnFirstFrame() override;
};
