#include "engine/physics/RigidBody.h"
#include "engine/data/Registry.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"

REGISTER(RigidBody);

void RigidBody::OnStep() {
    if (useGravity) velocity += Physics::gravity * Time::Delta();
    GetObject().SetPosition(GetObject().GetPosition() + velocity * Time::Delta());
}
