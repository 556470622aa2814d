// Finds out what the colliders with a ContactListener touch, and tells it.
#pragma once
#include "engine/physics/Space.h"

class Contacts {
public:
    /// Where each stands before the steps: what it flies through from here on counts.
    void BeginSteps();
    void Tell();

private:
    std::vector<Ref<Collider>>& FindListening();
    void Tell(Collider&);
    void Find(Collider&);
    using Moment = void (ContactListener::*)(Collider&, Collider&);
    static void Call(Collider& own, Collider& other, Moment);

    std::vector<Ref<Collider>> listening, now, before;  // kept for their memory
};
