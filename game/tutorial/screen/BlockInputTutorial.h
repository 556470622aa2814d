// Takes the touches of everything that a tutorial leaves dark. Who taps there wants to get past, and does.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class BlockInputTutorial : public Component, public PointerFilter, public PointerClicked {
public:
    FIELDS(BlockInputTutorial, Component)

protected:
    bool IsHit(Vector2 pixel) override;
    void OnPointerClick(const PointerEvent&) override;
};
