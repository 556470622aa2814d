// For elements that show an ad: reports the player's touch to the AdMediation as a click.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class AdTouch : public Component, public PointerClicked {
public:
    FIELDS(AdTouch, Component)

protected:
    void OnPointerClick(const PointerEvent&) override;
};
