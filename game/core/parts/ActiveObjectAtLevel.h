// Activates its object from a given level of the player on. It checks again before each level is loaded.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class ActiveObjectAtLevel : public Component {
public:
    KV_SharedIntReference levelToActive;  // 0: never, so that a remote value can switch the object off

    FIELDS(ActiveObjectAtLevel, Component, levelToActive)

protected:
    void OnFirstFrame() override;

private:
    void CheckLevel();
};
