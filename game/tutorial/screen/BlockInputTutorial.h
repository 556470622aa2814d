// Takes the touches of everything that a tutorial leaves dark. Who taps there wants to get past: the screen lets him.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/ui/pointer/PointerEvents.h"

class BlockInputTutorial : public Component, public PointerFilter, public PointerClicked {
public:
    CallList<> onRefuse;

    FIELDS(BlockInputTutorial, Component, onRefuse)

protected:
    bool IsHit(Vector2 pixel) override;
    void OnPointerClick(const PointerEvent&) override { onRefuse.Invoke(); }
};
