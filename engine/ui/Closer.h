// Closes the window that it lies in, when it is clicked: the nearest object upwards with an operation Close. A close button has
// one, and the veil beside a popup.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/pointer/PointerEvents.h"

class Closer : public Component, public PointerClicked {
public:
    void Close();
    FIELDS(Closer, Component)
    OPERATIONS(Closer, Close)

protected:
    void OnPointerClick(const PointerEvent&) override { Close(); }
};
