// Decides whether a crate falls on the road after the first wave.
#pragma once
#include "engine/object/Component.h"

class CrateManager : public Component {
public:
    bool dropRequired = false, tutorialMaterialRequired = false;

    /// False when there is none to drop; else its end event comes later.
    bool DropCrate(Vector3 position) { (void)position; return false; }

    FIELDS(CrateManager, Component)
};
