// Takes all touches outside of what a tutorial's step highlights, for as long as a step with BlockInput is shown.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class BlockInputTutorial : public Component, public PointerFilter {
public:
    FIELDS(BlockInputTutorial, Component)

protected:
    bool IsHit(Vector2 pixel) override;
};
