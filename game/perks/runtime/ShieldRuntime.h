// A perk's shield round the hero: while it holds, nothing hurts him. There are no perks yet that raise it.
#pragma once
#include "engine/object/Component.h"

class ShieldRuntime : public Component {
public:
    bool ShieldActive() const { return shieldActive; }
    FIELDS(ShieldRuntime, Component)

private:
    bool shieldActive = false;
};
