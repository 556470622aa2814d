// Deactivates its object some seconds after it was enabled. This returns a pooled effect to its pool.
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
