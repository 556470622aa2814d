// The crate that stands on the road and stops the hero. None falls yet.
#pragma once
#include "engine/object/Component.h"

class Crate : public Component {
public:
    bool Spawned() const { return spawned; }
    bool Collected() const { return collected; }
    FIELDS(Crate, Component)

private:
    bool spawned = false, collected = false;
};
