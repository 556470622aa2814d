// Deactivates its object some seconds after it was enabled: a pooled effect so returns to its pool.
#pragma once
#include "engine/object/Component.h"

class ObjectPoolRelease : public Component {
public:
    float timeToRelease = 0;  // real seconds
    FIELDS(ObjectPoolRelease, Component, timeToRelease)

protected:
    void OnEnable() override;

private:
    Routine Release();
};
