// Lights a red dot while a TimedSupply can be collected.
#pragma once
#include "engine/object/Component.h"
#include <string>

class TabLockedButton;
class TimedSupply;

class AlertHelper : public Component {
public:
    Needed<TimedSupply> timedSupply;
    std::string alert = "Store/Market/Supply";
    Ref<TabLockedButton> lock;  // the page that shows the supply: no red dot while it is locked
    FIELDS(AlertHelper, Component, timedSupply, alert, lock)

protected:
    void OnFirstFrame() override;
};
