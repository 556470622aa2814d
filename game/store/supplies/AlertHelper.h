// Lights a red dot where a supply that comes back by itself can be collected: at the store, unless data says otherwise.
#pragma once
#include "engine/object/Component.h"
#include <string>

class TabLockedButton;
class TimedSupply;

class AlertHelper : public Component {
public:
    Needed<TimedSupply> timedSupply;
    std::string alert = "Store/Market/Supply";
    Ref<TabLockedButton> lock;  // of the page on which it waits
    FIELDS(AlertHelper, Component, timedSupply, alert, lock)

protected:
    void OnFirstFrame() override;
};
