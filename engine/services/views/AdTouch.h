// Stands on what shows an ad: whoever touches it tells the mediation so.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class AdTouch : public Component, public PointerClicked {
public:
    FIELDS(AdTouch, Component)

protected:
    void OnPointerClick(const PointerEvent&) override;
};
