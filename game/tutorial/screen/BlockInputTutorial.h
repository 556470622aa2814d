// Takes the touches of everything that a tutorial leaves dark. Only for the moment
// in which a tap may still have meant what was there before.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class BlockInputTutorial : public Component, public PointerFilter {
public:
    FIELDS(BlockInputTutorial, Component)

protected:
    bool IsHit(Vector2 pixel) override;
};
