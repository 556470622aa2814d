// Raises an event of its own when a level is won that allies have fought in.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class WinWithAllies : public Component {
public:
    Usual<SharedVoidEvent> onWinWithAllies;
    FIELDS(WinWithAllies, Component, onWinWithAllies)
protected:
    void OnFirstFrame() override;
};
