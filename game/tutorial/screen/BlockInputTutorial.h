// Takes all touches outside of what a tutorial's step highlights, for as long as a step with BlockInput is shown. The ways out stay
// free, whatever a step says: closing buttons, the back key and the tab bar.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class BlockInputTutorial : public Component, public PointerFilter {
public:
    FIELDS(BlockInputTutorial, Component)

protected:
    bool IsHit(Vector2 pixel) override;

private:
    bool isLookingBelow = false;  // IsHit() asks what lies below itself
};
