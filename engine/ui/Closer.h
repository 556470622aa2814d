// Closes the window that it lies in, when it is clicked: the nearest object upwards with an operation Close. A close button has
// one, and the veil beside a popup. The back key uses it, too.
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
