// Lights a red dot at the store while a supply that comes back by itself can be collected.
#pragma once
#include "engine/object/Component.h"

class TimedSupply;

class AlertHelper : public Component {
public:
    Needed<TimedSupply> timedSupply;
    FIELDS(AlertHelper, Component, timedSupply)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool waitTimedSupply = true;  // it wasn't there when last seen
};
