// Lets an object fly and fall by itself. Nothing stops it: no body here pushes another.
#pragma once
#include "engine/object/Component.h"

class RigidBody : public Component {
public:
    Vector3 velocity{0};  // in the world, units a second
    bool useGravity = true;

    FIELDS(RigidBody, Component, velocity, useGravity)

protected:
    void OnStep() override;
};
