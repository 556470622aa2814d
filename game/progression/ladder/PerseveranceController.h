// Starts the perseverance ladder when the battle's scene starts, and begins its next cycle in time.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"

class PerseveranceManager;

class PerseveranceController : public Component {
public:
    Usual<PerseveranceManager> perseveranceManager;
    FIELDS(PerseveranceController, Component, perseveranceManager)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Interval check{1};
};
