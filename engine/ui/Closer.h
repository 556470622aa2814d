// Closes its window when it is clicked, or when the back key is pressed: calls the operation Close of the nearest object upwards
// that has one. Close buttons have a Closer, and so has the veil around a popup.
#pragma once
#include "engine/ui/BackKey.h"
#include "engine/ui/pointer/PointerEvents.h"

class Closer : public BackKey, public PointerClicked {
public:
    void Close();
    FIELDS(Closer, BackKey)
    OPERATIONS(Closer, Close)

protected:
    void OnPointerClick(const PointerEvent&) override { Close(); }
};

/// For the veil around a question or an award, which have no close button: a tap on it does what the back key would do.
class WayOut : public Component, public PointerClicked {
public:
    FIELDS(WayOut, Component)

protected:
    void OnPointerClick(const PointerEvent&) override;
};
