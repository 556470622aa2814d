// Raises an event of its own when a level is won that allies have fought in.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class AlliesManager;

class WinWithAllies : public Component {
public:
    Usual<AlliesManager> alliesManager{"Roster"};
    Usual<SharedVoidEvent> onWinWithAllies;
    FIELDS(WinWithAllies, Component, alliesManager, onWinWithAllies)
protected:
    void OnFirstFrame() override;
};
