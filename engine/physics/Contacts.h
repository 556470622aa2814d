// Finds what colliders with a ContactListener touch, and calls their listeners.
#pragma once
#include "engine/physics/Space.h"

class Contacts {
public:
    /// Before the physics steps: notes where new colliders stand, since their way counts from there.
    void BeginSteps();
    void Tell();

private:
    std::vector<Ref<Collider>>& FindListening();
    void Tell(Collider&);
    void Find(Collider&);
    using Moment = void (ContactListener::*)(Collider&, Collider&);
    static void Call(Collider& own, Collider& other, Moment);

    std::vector<Ref<Collider>> listening, now, before;  // members only to reuse their memory
};
